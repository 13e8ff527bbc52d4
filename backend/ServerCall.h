#pragma once
#include "GameServer.h"
#include "Json.h"

// A request that is refused: its status and the reason that the client gets.
struct Refusal : std::runtime_error {
    Refusal(int status, const char *reason) : std::runtime_error(reason), Status(status) {}
    int Status;
};

// What an action carries; members that it doesn't use are absent or null.
struct ServerRequest {
    QString action, game, id, poster, credit, category, body;
    qint64 score = 0, TTL = 0;
    QString itemid;                   // purchases
    QString dispname, byname, image;  // groups
    void CheckNames() const;          // refuses what would not be stored as it reads
    void LimitBody(qsizetype most) const;
    RECORD
};

QString DateText(qint64 time);  // "2026-01-15T03:00:00Z"

// One action on its way through the server.
struct ServerCall {
    GameDatabase &Database;
    const GameServer::Settings &Settings;
    qint64 Time;  // seconds since 1970
    ServerRequest Request;

    bool IsAccount(const QString &poster, const QString &credit) const;
    bool IsFromOperator() const;
    bool IsKnown(const QString &poster) const;  // an account of this game
    bool IsTaken(const QString &poster) const;  // in any game: an id is one player's everywhere
    bool IsBanned() const;                      // the sender, by its own id or by the sign-in id that it has named
    void Register() const;                      // the sender becomes an account
    void Store(const char *kind, const QString &id, const QString &category, const QString &body) const;
    // id, poster, category, body, score, updated, ttl: as clients read a record. Its amount is the score, or the body's
    // totals.
    void WriteRecord(JsonWriter &out, const GameDatabase::Row &row, bool holdsTotals = false) const;
};

// What the server can do, by the action's name. Who may ask for it:
enum class Sender { Anybody, Player, NewPlayer /* comes without a login */, Service, Operator, PlayerOrOperator };
struct ServerAction {
    enum Kind { Usual, ReachesOthers /* not for the banned */, Lasts /* on the disk before it is answered */ };
    Sender From;
    QByteArray (*Do)(ServerCall &);
    Kind Is = Usual;
};
const QMap<QString, ServerAction> &ServerActions();

// ServerAccounts.cpp
QByteArray SetAuth(ServerCall &);
QByteArray DeleteAccount(ServerCall &);
QByteArray SetBan(ServerCall &);
QByteArray SetBanByOperator(ServerCall &);
QByteArray CheckBan(ServerCall &);
// ServerRecords.cpp
QByteArray GetStock(ServerCall &);
QByteArray SetStock(ServerCall &);
QByteArray DeleteStock(ServerCall &);
QByteArray AddLog(ServerCall &);
// ServerScores.cpp
QByteArray SetBestScore(ServerCall &);
QByteArray SetScoreByService(ServerCall &);
QByteArray GetBestScores(ServerCall &);
QByteArray GetNewestScores(ServerCall &);
// ServerPurchases.cpp
QByteArray AddPurchase(ServerCall &);
QByteArray SetPurchases(ServerCall &);
QByteArray CheckPurchase(ServerCall &);
// ServerGroups.cpp
QByteArray CreateGroup(ServerCall &);
QByteArray JoinGroup(ServerCall &);
QByteArray KickFromGroup(ServerCall &);
QByteArray LeaveGroup(ServerCall &);
QByteArray DeleteGroup(ServerCall &);
QByteArray GetGroup(ServerCall &);
QByteArray GetCurrentGroup(ServerCall &);
