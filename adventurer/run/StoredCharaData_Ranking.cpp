/*
 * Prepares a run for the ranking: the row that is listed, the packed copy that others can meet,
 * and the texts by which scores are searched and kept. All of it reads the run without changing
 * it. CharaBattler must be there, while the dungeon and the enemy may be missing.
 */
#include "ExMasterData.h"
#include "S.h"
#include "ServerStoredRankingData.h"
#include "StoredCharaData.h"
#include "UserData.h"

std::shared_ptr<ServerStoredRankingData> StoredCharaData::GetRankingData(const QString &key) const
{
    const ExMasterData *dungeon = ThisDungeon();
    auto row = std::make_shared<ServerStoredRankingData>();
    row->StockKey = key;
    row->DispName = ByName;
    row->DispImage = DispImage;
    row->JobID = JobID;
    row->UnionID = ParentUnionID;
    row->Comment = LastMessage;
    row->Slayer = CurrentEnemyBattler ? CurrentEnemyBattler->ByName : "";
    row->Score = CurrentScore;
    row->Level = CharaBattler->Level();
    row->DungeonOrder = dungeon ? int(dungeon->Order()) : 0;
    row->Floor = CurrentFloor;
    row->Skills = CharaBattler->Skills;
    return row;
}

QString StoredCharaData::GetCloneForRanknigData() const
{
    const auto clone = Json::DeepCopy(*this);
    // The clone is a deep copy, so clearing it leaves the run as it is. The loop copies the
    // pointers, not the fighters, and the enemy may be null. OfAnotherPlayer reads nothing of what
    // is emptied here.
    for (const auto &fighter : {clone->CharaBattler, clone->CurrentEnemyBattler})
        if (fighter) fighter->TempParamList.clear();
    clone->CharaBattler->CanRun = 0;
    clone->CharaBattler->RunOK = false;
    clone->SpreadCurses.clear();
    clone->KilledBossList.clear();
    clone->CharaLogs.clear();
    clone->CurrentRoom.reset();
    clone->ProgressRooms.clear();
    clone->BattleLogList.clear();
    clone->AdvLog.clear();
    clone->Statistic.reset();
    return clone->StoredJson();
}

QString StoredCharaData::RankingSearchBody() const
{
    // The numbers refer to the arguments, not to the order in the text: N is the third argument,
    // the name.
    return S::F("N={2},U={0},J={1},F={3},D={4}", UserData::UserID(), CharaBattler->JobID, CharaBattler->ByName,
        CurrentFloor, ThisDungeonID());
}

QString StoredCharaData::RoamerScoreKey() const
{
    return S::F("{0}-{1}-{2}-Roamer", UserData::UserID(), ThisScoreVersion, ThisDungeonID());
}
QString StoredCharaData::RoamerScoreCategoryKey() const { return ThisScoreVersion + ".Roamer"; }

// Adds up the values of all states on all items, whatever their kind. Neither list may have gaps,
// which Repair sees to.
double StoredCharaData::EquipsVal() const
{
    double sum = 0;
    for (const auto &item : std::as_const(CharaBattler->Equips))
        for (const StateRecord &state : std::as_const(item->States)) sum += state->value;
    return sum;
}
