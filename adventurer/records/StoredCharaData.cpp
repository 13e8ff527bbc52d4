#include "StoredCharaData.h"

DESCRIBE(StoredBattleLogData, FIELDS(Title, Body, IsBlank))
DESCRIBE(StoredCharaData::StoredCharaLogRowData, FIELDS(EventKey, MasterID, MasterNo))
DESCRIBE(StoredCharaData, BASE(UniqueStoredData),
    FIELDS(CharaID, ByName, DispImage, ParentUserID, ParentUnionID, CurrentFloor, CurrentScore, CurrentBossRate,
        ProgressSum, ProgressInFloor, CurrentFloorFreqState, CurrentFloorTheme, FreeReroll, CostedReroll, MiasmaColors,
        CharaBattler, CurrentEnemyBattler, RecentGainedItemTitle, RecentGainedItemIcon, RecentGainedItemName,
        RecentGainedItemCostHeader, RecentGainedItemCostBody, RecentGainedItemBody, SeasonBossFloor, SeasonBossRoomNum,
        ThisSeasonID, ProphetBossFloor, ProphetBossRoomNum, LegendaryFloor, LegendaryRoomMin, ThisDungeonTypes,
        SeedForDungeon, ThisScoreVersion, SpreadCurses, KilledBossList, JobID, FoodID, AmuletID, CurrentRoom,
        LastMessage, LastLabParts, LastEncounterRoamerOpenKey, CharaLogs, ProgressRooms, CorpsePos, EventPos,
        AfterProgress, AlreadySendScore, CanRegisterScore, AlreadyVersusRegistered, BattleLogList, CampItem, AdvLog,
        Statistic, FreeVals, FreeKeys, FlrBossList, CurrentShopItemList, SubMissions, IsTestingRandStatus),
    VIEW("CurrentRoomEventType", CurrentRoomEventType), VIEW("ChangingEquipJobID", ChangingEquipJobID),
    VIEW("ChangingSkillID", ChangingSkillID), VIEW("RecentSimpleEventImage", RecentSimpleEventImage),
    VIEW("RecentSimpleEventBody", RecentSimpleEventBody), VIEW("ChangingEquipPos", ChangingEquipPos),
    VIEW("ChangingSkillPos", ChangingSkillPos))

StoredRoomEventData *StoredCharaData::RecentEvent() const
{
    return CurrentRoom && !CurrentRoom->NewRoomEvents.isEmpty() ? CurrentRoom->NewRoomEvents.first().get() : nullptr;
}

int StoredCharaData::CurrentRoomEventType() const { return RecentEvent() ? RecentEvent()->RoomEventType : 0; }
QString StoredCharaData::ChangingEquipJobID() const { return RecentEvent() ? RecentEvent()->PickingJobID : ""; }
QString StoredCharaData::ChangingSkillID() const { return RecentEvent() ? RecentEvent()->PickingSkillID : ""; }
QString StoredCharaData::RecentSimpleEventImage() const { return RecentEvent() ? RecentEvent()->Image : ""; }
QString StoredCharaData::RecentSimpleEventBody() const { return RecentEvent() ? RecentEvent()->Body : ""; }
int StoredCharaData::ChangingEquipPos() const { return RecentEvent() ? RecentEvent()->PickingPos : 0; }
int StoredCharaData::ChangingSkillPos() const { return ChangingEquipPos(); }

void StoredCharaData::SetCurrentRoomEventType(int number)
{
    if (RecentEvent()) RecentEvent()->RoomEventType = number;
}
void StoredCharaData::SetChangingEquipJobID(const QString &jobID)
{
    if (RecentEvent()) RecentEvent()->PickingJobID = jobID;
}
void StoredCharaData::SetChangingSkillID(const QString &skillID)
{
    if (RecentEvent()) RecentEvent()->PickingSkillID = skillID;
}
void StoredCharaData::SetRecentSimpleEventImage(const QString &image)
{
    if (RecentEvent()) RecentEvent()->Image = image;
}
void StoredCharaData::SetRecentSimpleEventBody(const QString &body)
{
    if (RecentEvent()) RecentEvent()->Body = body;
}
void StoredCharaData::SetChangingEquipPos(int pos)
{
    if (RecentEvent()) RecentEvent()->PickingPos = pos;
}
