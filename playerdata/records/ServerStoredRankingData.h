#pragma once
#include "DateTime.h"
#include "StoredUsingSkillData.h"

struct StoredCharaData;
struct m_union;

// One row of an online ranking: an adventurer as others see it.
struct ServerStoredRankingData {
    QString StockKey = "";  // of the record that it stands for; empty in what a run sends
    QString DispName = "", DispImage = "", JobID = "", UnionID = "";
    QString Comment = "";  // its last message
    QString Slayer = "";   // whom it faced last
    double Score = 0;
    int Level = 0;
    int DungeonOrder = 0;
    int Floor = 0;
    Records<StoredUsingSkillData> Skills;
    std::shared_ptr<StoredCharaData> LocalStored;  // never filled
    DateTime LocalKeep;
    RECORD

    ExMasterData *ThisJob() const;
    QString JobName() const;           // empty for a job that this game doesn't know
    const m_union *ThisUnion() const;  // none without one
    QString UnionImage() const;

private:
    QString LocalKeepText() const { return LocalKeep.ToText("O"); }
    void SetLocalKeepText(const QString &text) { LocalKeep = DateTime::Parse(text).value_or(DateTime()); }
};
