#include "N.h"
#include "PP.h"
#include "Run.h"
#include "UserData.h"
#include "Victory.h"

// The order of these phases is part of the rules: what comes later sees what came before, and events that are put in
// front of the room's queue run in the reverse order.

namespace {

void ChangeRoom(Victory &victory)
{
    if (victory.Chara.IsChangedRoom()) victory.Chara.CurrentRoom->AddEvent(Run::ROOM_TYPE_CORPSE_SKILL, 0);
}

void SetCooldownsAndAddLevelLoot(Victory &victory)
{
    if (victory.Chara.CurrentThemedFloorParam() == "BecomeCD3")
        for (const auto &skill : std::as_const(victory.Hero.Skills)) skill->LastCooldown = 3;
    if (!victory.LeveledUp) return;
    victory.Chara.InsertRecentEvent(Run::ROOM_TYPE_CORPSE);
    if (victory.Hero.HasP("EFJ00052")) victory.Chara.AddLootEquippableGearsCommon(true);  // Birthday
}

void Prepare(Victory &victory)
{
    for (const auto &skill : std::as_const(victory.Hero.Skills))
        if (skill->ModKey() == "Prepared") skill->ReduceCooldown(10, 0);
}

// A save that is written inside this call holds a tenth less: whoever quits before the next one pays for it.
void Save(Victory &victory)
{
    const double score = victory.Chara.CurrentScore;
    victory.Chara.CurrentScore = N::Round(score * 0.9f);
    UserData::SaveData();
    victory.Phase = "User-Save-Web";
    if (victory.SavesServer) UserData::SaveServerAll();
    victory.Chara.CurrentScore = score;
    PP::Del(Run::PLAYER_PREFS_KEY_IN_BATTLE + victory.Chara.OpenKey);
    victory.Chara.AddBlankBattleLogList();
}

// clang-format off
const Victory::Step steps[] = {
    {"", SettleExperience},
    {"SetKillLog", SettleKill},
    {"Exp-Levelup", SettleLevel},
    {"FoD-Drop", SettleDrops},
    {"Mission-KillEnemy", SettleMissions},
    {"RoomTypeKeys", SettleRoomRewards},
    {"Whole-Bosses", SettleFloor},
    {"KillRoamer", SettleRoamer},
    {"IsChangedRoom", ChangeRoom},
    {"KillSatan", SettleOpenings},
    {"CheckCapture", SettleCapture},
    {"Glint", SettleLoot},
    {"BecomeCD3", SetCooldownsAndAddLevelLoot},
    {"SkillModsPrepared", Prepare},
    {"User-Save", Save},
};
// clang-format on

}

float BattleSettlement::FinishBattleScreen()
{
    StoredCharaData &chara = *Run::CurrentChara;
    Victory victory{chara, *chara.CharaBattler, *chara.CurrentEnemyBattler, chara.NewRecentRoomType()};
    try {
        chara.RemoveRecentEvent();
        victory.Run(steps);
        return victory.Wait;
    } catch (const std::exception &failure) {
        Run::GetErrorOnBattleFunc(failure, victory.Phase);
        return 0;
    }
}
