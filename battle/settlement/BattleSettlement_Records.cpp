/*
 * Enters a victory in the books, as missions, statistics, achievements and logs, and moves the
 * adventurer on to the next floor. SettleKill and SettleMissions count the foe, SettleRoomRewards
 * handles special rooms, and SettleFloor chooses between the steps for a floor boss and those for
 * a versus dungeon. What they share is CurrentFloor: CountBoss needs the floor just fought on,
 * NextFloor raises it, and the steps after that, like SettleOpenings, expect the new one. New
 * scenes are offered by inserting events into the room.
 */
#include "DebugHelper.h"
#include "DeployManager.h"
#include "L.h"
#include "Masters.h"
#include "N.h"
#include "Run.h"
#include "S.h"
#include "UserData.h"
#include "Victory.h"

using Total = UserData::ANALYTICS_KEY;
using Cleared = UserData::ANALYTICS_CLEAR;

namespace {

void Mission(const QString &trigger) { UserData::AddMissionsValue(trigger, 1); }
// The key is looked up through L::S, and the text found there is what the platform receives as the
// achievement.
void Achieve(const QString &textKey, double score = 1000) { UserData::SendPlatformAchivement(L::S(textKey), score); }

// ---- special rooms

// Conquerors and disasters leave a scene with a rare lab part behind.
void RewardSpecial(Victory &victory, const char *mission, Total total, const char *statistic)
{
    Mission(mission);
    UserData::AnalyticsAddValue(total, 1);
    Run::Count(statistic);
    const auto scene = StoredRoomEventData::CreateInstance(Run::ROOM_TYPE_EVENT_BY_MASTER, 0);
    // The event type is shared by scenes in general; the master ID in Body tells which one this
    // is.
    scene->Body = Masters::Values.DungeonEventSceneRarePartsMasterID;
    victory.Chara.CurrentRoom->InsertEvent(scene);
}

void RewardRoom(Victory &victory)
{
    if (victory.RoomType == Run::ROOM_TYPE_CONQUEST)
        RewardSpecial(victory, "Kill-Conquest", Total::KILLCONQUEST, "KILLCONQUEST");
    if (victory.RoomType == Run::ROOM_TYPE_DISASTER)
        RewardSpecial(victory, "Kill-Disaster", Total::KILLDISASTER, "KILLDISASTER");
}

void ClearHundredth(Victory &victory)
{
    if (victory.RoomType != Run::ROOM_TYPE_DUNGEON_BOSS_100_BATTLE) return;
    victory.Chara.InsertRecentEvent(Run::ROOM_TYPE_HALL_OF_FAME);
    victory.Chara.InsertRecentEvent(Run::ROOM_TYPE_DUNGEON_BOSS_100_AFTER);
    // The suffix keeps this entry apart from the plain dungeon ID that NextFloor records and from
    // the -Last entry of the other final bosses.
    UserData::AnalyticsSetJobCleared(victory.Chara.JobID, victory.Chara.ThisDungeonID() + "-100F");
}

void ClearDungeon(Victory &victory)
{
    if (victory.RoomType != Run::ROOM_TYPE_DUNGEON_BOSS_BATTLE) return;
    DebugHelper::L("[190128] 25F Boss");
    const QString id = victory.Chara.ThisDungeonID();
    UserData::AnalyticsAddValue(Total::KILLPROPHET, 1);
    UserData::AnalyticsSetJobCleared(victory.Chara.JobID, id + "-Last");
    victory.Chara.InsertRecentEvent(Run::ROOM_TYPE_DUNGEON_BOSS_AFTER);
    if (!UserData::IsDungeonCleared(id)) UserData::AddDungeonCleared(id);
    if (const ExMasterData *dungeon = victory.Chara.ThisDungeon()) {
        if (dungeon->Order() == 0) Achieve("KEY_PLATFORM_ACHIVE_KILL_PROPHET");
        // A higher rank includes the lower ones: a dungeon of rank 4 sends the achievements for 2,
        // 3 and 4, and one of rank 1 sends none.
        for (int rank = 2; rank <= dungeon->Rank(); ++rank)
            Achieve("KEY_PLATFORM_ACHIVE_CLEAR_RANK" + QString::number(rank));
    }
    UserData::AddAdventureLog({"CLEAR_25F", victory.Foe.EnemyID});
}

void KillProphet(Victory &victory)
{
    if (victory.RoomType != Run::ROOM_TYPE_BATTLE_PROPHET) return;
    static constexpr Cleared byDungeon[] = {Cleared::NORMAL_PRO, Cleared::NM_PRO, Cleared::HL_PRO};
    UserData::AnalyticsAddValue(Total::KILLPROPHET, 1);
    const int type = victory.Chara.ThisDungeonTypes;
    // The range check guards the index into the three entries above. Other types get only the
    // -Last entry that follows.
    if (type >= 0 && type <= 2) UserData::AnalyticsSetJobCleared(victory.Chara.JobID, byDungeon[type]);
    UserData::AnalyticsSetJobCleared(victory.Chara.JobID, victory.Chara.ThisDungeonID() + "-Last");
    // The flag is read before it is set, so the scene comes only with the first prophet beaten.
    if (UserData::GetFreeValue("KilledProphet") == 0) victory.Chara.InsertRecentEvent(Run::ROOM_TYPE_AFTER_PROPHET);
    UserData::SetFreeValue("KilledProphet", 1);
}

// clang-format off
const Victory::Step roomRewards[] = {
    {"AddScore", [](Victory &victory) {
        // Compares with the floor of the fight, so the room rewards have to be settled before
        // SettleFloor raises it.
        if (victory.RoomType == Run::ROOM_TYPE_DUNGEON_BOSS_100_BATTLE && victory.Chara.CurrentFloor == 100) victory.Chara.AddScoreFor100Boss();
        else victory.Chara.AddScoreByCurrentEnemy(false, victory.InBossRoom());
    }},
    {"RoomTypeKeys", RewardRoom},
    {"100F-Keys", ClearHundredth},
    {"25F-Keys", ClearDungeon},
    {"25F-Keys(old)", KillProphet},
};
// clang-format on

// ---- floor bosses

void CountBoss(Victory &victory)
{
    const StoredCharaData &chara = victory.Chara;
    UserData::SetClearedFloorMax(chara.CurrentFloor);
    Mission("Kill-FloorBoss");
    // The same kill counts by job and floor, and once more with the dungeon added.
    Mission(S::F("ClearJobFloor-{0}-{1}", chara.JobID, chara.CurrentFloor));
    Mission(S::F("ClearJobFloor-{0}-{1}-{2}", chara.ThisDungeonID(), chara.JobID, chara.CurrentFloor));
    UserData::AnalyticsAddValue(Total::KILLBOSS, 1);
    Run::Count("KILLBOSS");
}

void Descend(Victory &victory)
{
    // The floor must rise before the check at the end, which takes it from Run::CurrentChara and
    // not from this Victory, so both have to mean the same adventurer.
    victory.Chara.GainCurrentFloor(1);
    victory.Chara.CheckNextThemedFloor();
    victory.Phase = "AfterGainFloor";
    BattleSettlement::DoCheckAfterGainCurrentFloorTriggeredAction();
}

void NextFloor(Victory &victory)
{
    Descend(victory);
    // True on reaching 10, 20 and so on.
    victory.SavesServer = victory.Chara.CurrentFloor % 10 == 0;
    // With Cristic09 the hero passes through odd floors: leaving 10, the first descent reaches 11
    // and the second 12. The entry checks run for both.
    if (victory.Hero.HasP("Cristic09") && victory.Chara.CurrentFloor % 2 == 1) Descend(victory);
    UserData::AnalyticsSetJobCleared(victory.Chara.JobID, victory.Chara.ThisDungeonID());
}

void RecordFloor(Victory &victory)
{
    // NextFloor has already raised the floor, so the one cleared lies one below: 11 now means that
    // 10 was cleared.
    const int floor = victory.Chara.CurrentFloor - 1, type = victory.Chara.ThisDungeonTypes;
    UserData::AnalyticsSetValue(type == 1   ? Total::CLEARFLOORNM
                                : type == 2 ? Total::CLEARFLOORHL
                                            : Total::CLEARFLOOR,
        floor);
    UserData::AnalyticsSetJobValue(victory.Chara.JobID, Total::CLEARFLOOR, floor);
}

// Includes both ends, unlike Dice itself: 1 and 3 give 1, 2 or 3.
int Between(int min, int max) { return N::Dice(min, max + 1); }

void MoveSeasonBoss(Victory &victory)
{
    StoredCharaData &chara = victory.Chara;
    const GameVariables &values = Masters::Values;
    // A boss floor below 1 means that none is planned. Otherwise the boss moves only once its
    // floor lies behind the adventurer.
    if (chara.SeasonBossFloor < 1 || chara.CurrentFloor <= chara.SeasonBossFloor) return;
    if (victory.Hero.HasP("Fragrance")) {
        chara.SeasonBossFloor +=
            Between(values.SeasonBossAppearFloorAddMinOnFragrance, values.SeasonBossAppearFloorAddMaxOnFragrance);
        chara.SeasonBossRoomNum =
            Between(values.SeasonBossAppearRoomMinOnFragrance, values.SeasonBossAppearRoomMaxOnFragrance);
    } else {
        // Counted from the boss's old floor, not from the current one: a boss on 12 and a draw of
        // 5 give 17.
        chara.SeasonBossFloor += Between(values.SeasonBossAppearFloorAddMin, values.SeasonBossAppearFloorAddMax);
        chara.SeasonBossRoomNum = Between(values.SeasonBossAppearRoomMin, values.SeasonBossAppearRoomMax);
    }
}

void MoveProphet(Victory &victory)
{
    StoredCharaData &chara = victory.Chara;
    if (chara.ProphetBossFloor < 1 || chara.CurrentFloor <= chara.ProphetBossFloor) return;
    // Counted from the current floor, unlike the season boss: on 21 the prophet moves to 22, 23 or
    // 24.
    chara.ProphetBossFloor = Between(chara.CurrentFloor + 1, chara.CurrentFloor + 3);
    chara.ProphetBossRoomNum =
        N::Dice(Masters::Values.ProphetBossAppearRoomMin, Masters::Values.ProphetBossAppearRoomMax);
}

// What the adventurer wears may get better, never worse.
void ImproveWornItems(Victory &victory)
{
    if (!victory.Hero.HasP("Placetohide")) return;
    for (const auto &item : std::as_const(victory.Hero.Equips))
        for (const StateRecord &state : std::as_const(item->States)) {
            const ExMasterData *effect = state->ThisEffect();
            // A state without an effect row counts as 0 here and is not meant to improve.
            const double found = effect ? victory.Chara.NewStateValue(*effect, state->value) : 0;
            // The new draw counts only if it is higher, and is capped: 12 drawn against 8 with a
            // maximum of 10 gives 10.
            if (found > state->value) state->value = std::min(found, double(effect->MaxValue()));
        }
    victory.Hero.SetEquipParamList();
    victory.Hero.SetCurrentParamList();
}

// clang-format off
const Victory::Step floorSteps[] = {
    {"Whole-Bosses", CountBoss},
    {"GainFloor", NextFloor},
    {"DungeonxJobAnalytics", RecordFloor},
    {"AfterSeasonFloor", MoveSeasonBoss},
    {"AfterProphetFloor", MoveProphet},
    {"Placetohide", ImproveWornItems},
    {"AddKillBossList", [](Victory &victory) { victory.Chara.KilledBossList.append(victory.Foe.EnemyID); }},
};
// clang-format on

// In a versus dungeon every character is a floor of its own.
void NextVersusFloor(Victory &victory)
{
    StoredCharaData &chara = victory.Chara;
    victory.Phase = "AfterVersus";
    UserData::GainKillRoamer();
    UserData::AnalyticsAddValue(Total::KILLPCORPSE, Run::GainAchiveCount);
    Run::Count("KILLPCORPSE");
    const int before = chara.CurrentFloor;
    chara.GainCurrentFloor(1);
    chara.AddAdventureLog(L::S("WORD_CURRENT_POINT") + ": " + QString::number(chara.CurrentFloor) + "F");
    // Starts with the floor just left, so going from 4 to 5 counts the mission for both.
    for (int floor = before; floor <= chara.CurrentFloor; ++floor)
        Mission(S::F("EnterFloor-{0}-{1}", chara.ThisDungeonID(), floor));
    victory.Phase = "ResetRoom";
    chara.SetNewFloor();
    UserData::OnHeaderChange.Invoke();
    // Set on each floor here, where NextFloor sets it on every tenth.
    victory.SavesServer = true;
}

}

// ---- kills

void SettleKill(Victory &victory)
{
    UserData::AnalyticsAddValue(Total::KILLTOTAL, Run::GainAchiveCount);
    Run::Count("KILLTOTAL");
    // The kill has been added just before, so the total includes it. Below 1000 nothing is sent;
    // from there on the total itself is the score.
    if (const double total = UserData::GetAnalyticsValue(Total::KILLTOTAL); total >= 1000)
        Achieve("KEY_PLATFORM_ACHIVE_SLAIN", total);
    victory.Chara.AddAdventureLog(L::S("WORD_KILLED") + ": " + victory.Foe.ByName);
}

void SettleMissions(Victory &victory)
{
    Mission("Kill-Monster");
    const QString id = victory.Foe.EnemyID;
    // Another player's character has no ID to count by, so it adds to Kill-Monster alone.
    if (id.isEmpty()) return;
    Mission("Kill-Enemy-" + id);
    Mission("Kill-Enemy-" + id + "-" + victory.Chara.ThisDungeonID());
    victory.Chara.AddCharaLog(0, id, 0);
    if (victory.Chara.ThisDungeonTypes == 1) Mission("Kill-NMEnemy-" + id);
    if (victory.Chara.ThisDungeonTypes == 2) Mission("Kill-HLEnemy-" + id);
    UserData::AddNewEnemyToDict(id);
}

void SettleRoomRewards(Victory &victory) { victory.Run(roomRewards); }

void SettleFloor(Victory &victory)
{
    const ExMasterData *dungeon = victory.Chara.ThisDungeon();
    // The boss room goes first, even in a versus dungeon. When neither case fits, the adventurer
    // stays on the floor.
    if (victory.InBossRoom()) victory.Run(floorSteps);
    else if (victory.FoeIsRoamer() && dungeon && dungeon->ForVersus()) NextVersusFloor(victory);
}

// ---- what the tenth floor's boss opens

void SettleOpenings(Victory &victory)
{
    StoredCharaData &chara = victory.Chara;
    // Floor 11 is reached by beating the boss of the tenth, so this has to follow SettleFloor. The
    // key belongs to the user and not to the adventurer, so the conquest scene opens once. The
    // return keeps the versus offer out of that same victory.
    if (chara.CurrentFloor >= 11 && !UserData::HasStrKey("KillSatan")) {
        UserData::SetStrKey("KillSatan");
        chara.InsertRecentEvent(Run::ROOM_TYPE_OPENED_CONQUEST);
        UserData::AddAdventureLog({"KILL_OVERLOAD"});
        return;
    }
    victory.Phase = "RegisterVS";
    const ExMasterData *dungeon = chara.ThisDungeon();
    // Exactly 11, not 11 or above: the offer lapses once the adventurer has gone deeper. The score
    // version must also match the deployed one, and the dungeon has to be the one with order 0.
    if (chara.CurrentFloor != 11 || chara.AlreadyVersusRegistered || !DeployManager::HasInternet()
        || !UserData::IsEnablePlatformLogin() || !DeployManager::Values.VersusEnable || !dungeon
        || dungeon->Order() != 0 || chara.ThisScoreVersion != DeployManager::Values.ScoreKey)
        return;
    chara.InsertRecentEvent(Run::ROOM_TYPE_REGISTER_VERSUS);
    Achieve("KEY_PLATFORM_ACHIVE_KILL_OVERLOAD");
}

// ---- a floor entered through its boss

void BattleSettlement::DoCheckAfterGainCurrentFloorTriggeredAction()
{
    StoredCharaData &chara = *Run::CurrentChara;
    const int floor = chara.CurrentFloor;
    chara.AddAdventureLog(L::S("WORD_CURRENT_POINT") + ": " + QString::number(floor) + "F");
    chara.SetNewFloor();
    chara.ResetFloorRoomsData();
    Mission("EnterFloor-" + QString::number(floor));
    if (chara.ThisDungeonValue("SeasonPoint") > 0) Mission("EnterFloor-Season-" + QString::number(floor));
    Mission(S::F("EnterFloor-{0}-{1}", chara.ThisDungeonID(), floor));
    // Being beyond 100 means that the hundredth floor was cleared.
    if (floor > 100) Achieve("KEY_PLATFORM_ACHIVE_CLEAR100F");

    struct Event {
        DungeonKey Value;
        const char *Name;
    };
    // Pairs the dungeon value that is tested with the word that goes into the mission's name. A
    // dungeon can match several rows and then counts for each.
    static constexpr Event events[] = {{"SeasonPoint", "Season"}, {"Week", "Week"}, {"League", "League"}};
    for (const Event &event : events) {
        if (chara.ThisDungeonValue(event.Value) <= 0) continue;
        Mission(S::F("Enter{0}Floor-{1}", event.Name, floor));
        Mission(S::F("Enter{0}Floor-{1}-{2}", event.Name, chara.CharaBattler->JobID, floor));
    }
    // Adds the number of the week to the key: week 12 on floor 5 gives EnterFloor-Week12-5.
    if (const double week = chara.ThisDungeonValue("Week"); week > 0)
        Mission("EnterFloor-Week" + TextFormat::Number(week) + "-" + QString::number(floor));
    chara.AddCharaLog(2, "", floor);
    chara.MiasmaColors = {0, 0, 0, 0, 0, 0, 0};
    // The job counts as cleared from floor 11 on. NORMAL is set for each dungeon type, with NM or
    // HL on top of it.
    if (floor <= 10) return;
    UserData::AnalyticsSetJobCleared(chara.JobID, Cleared::NORMAL);
    if (chara.ThisDungeonTypes == 1) UserData::AnalyticsSetJobCleared(chara.JobID, Cleared::NM);
    if (chara.ThisDungeonTypes == 2) UserData::AnalyticsSetJobCleared(chara.JobID, Cleared::HL);
}
