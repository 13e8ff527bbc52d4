#pragma once
#include "ServerCall.h"

struct StoredCharaData;

// One row of the table "townsfolk": a made-up player, and the run that it is remembered by.
struct Townsman {
    QString ID;             // its user ID
    QString Name, Epitaph;  // in the player's language; the name says that it is one of the townsfolk
    QString JobID, UnionID, DungeonID, SlayerID;
    int Floor = 1, Level = 1;
    qint64 Score = 0, VersusScore = 0, ClearPoints = 0;
    QString Whisper, WhisperJa;  // one for each language's chat, where it also goes by the name of that language
    QString ChatName, ChatNameJa;
    QString SyndicatePost;  // who has one is a member of the townsfolk's syndicate

    static QList<Townsman> All();
    QList<ServerRequest> Entries() const;  // in the rankings, among the wanderers and the opponents of versus
    ServerRequest Entry(const QString &category, const QString &body, qint64 score) const;  // as SetScore sends it
    QList<ServerRequest> Whispers() const;
    QList<ServerRequest> Membership(bool founds) const;

private:
    ServerRequest Post(const QString &channel, const QString &name, const QString &words) const;
    std::shared_ptr<StoredCharaData> Adventurer() const;
    QStringList RankingsOf(const StoredCharaData &chara) const;
};
