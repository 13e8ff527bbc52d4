/*
 * Pays out what a beaten foe leaves: fragments and soulstones, a corpse to capture or a skill to
 * steal, and loot events in the room. SettleDrops, SettleCapture and SettleLoot each hand one
 * table of steps to victory.Run, while SettleRoamer stands alone and shares only GainFragments
 * with them. The steps return nothing; they change the Victory they receive, through Hero, through
 * the current room of Chara and through Wait, the seconds to be waited afterwards.
 */
#include "BattlerPanel.h"
#include "DUVManager.h"
#include "L.h"
#include "Masters.h"
#include "N.h"
#include "Run.h"
#include "StoredJailData.h"
#include "UserData.h"
#include "Victory.h"

namespace {

// ---- death fragments and soulstones

void GainFragments(Victory &victory, int amount)
{
    // The credit comes before OnHeaderChange, so that its listeners can find the new total.
    UserData::GainFoD(amount, "EnemyDrop");
    UserData::OnHeaderChange.Invoke();
    if (victory.Hero.HasVisual()) victory.Hero.AddPopupVisual(L::CL(L::S("WORD_POPUP_EARN_DOF", amount), "F0F"));
    victory.Wait += 0.5;
}

// The amounts of floor and lab pass through GainedFod separately but are summed before
// GainFragments, so there is one popup and one half second. A sum below 1 gives neither.
void FragmentsOfRoom(Victory &victory)
{
    int amount = victory.Chara.GainedFod(Run::GainFoDInThisFloor(victory.RoomType));
    if (victory.Chara.ContainCurrentRoomState("RoomLab"))
        amount += victory.Chara.GainedFod(Masters::Values.RoomStateLabDropFoDAmount);
    if (amount >= 1) GainFragments(victory, amount);
}

void FragmentsOfEnemy(Victory &victory)
{
    const auto byDifficulty = [&] {
        return victory.Chara.GainedFod(Masters::Values.GainFoDByDropFoD * Run::CurrentDifficulty());
    };
    if (victory.Foe.HasP("DropFoD")) GainFragments(victory, byDifficulty());
    // Not an alternative to DropFoD: a boss with that state pays twice, and the wait grows by a
    // full second.
    if (victory.Foe.IsBoss && victory.Hero.HasP("EFJ00051")) GainFragments(victory, byDifficulty());  // Bounty
}

void Soulstones(Victory &victory)
{
    if (!victory.Foe.HasP("DropSoulstone")) return;
    const GameVariables &values = Masters::Values;
    // Dice leaves out its upper bound, hence the + 1: limits of 1 and 3 give 1, 2 or 3 before
    // GainedStone is applied.
    victory.Chara.GainSoulstoneByThisChara(
        victory.Chara.GainedStone(N::Dice(values.DropSoulstonesMin, values.DropSoulstonesMax + 1)));
    victory.Wait += 0.5;
}

const Victory::Step drops[] = {
    {"FoD-Drop", FragmentsOfRoom}, {"PVal-DropFoD", FragmentsOfEnemy}, {"PVal-DropSoulstone", Soulstones}};

// ---- capture: now and then by itself

bool IsCaptured(const Victory &victory)
{
    if (victory.FoeIsRoamer()) return false;
    // Success here is enough by itself; the curse only closes the way through Capture or
    // PartyTime.
    const bool byChance = N::Dice() < Masters::Values.OriginalCaptureRate;
    return byChance
        || ((victory.Foe.HasP("Capture") || victory.Hero.HasP("PartyTime"))
            && victory.Chara.GetSpreadCurseValue("FSP00039") <= 0);  // No Prisoners
}

// The corpse waits in the temporary jail.
void Jail(Victory &victory, const ExMasterData &enemy)
{
    // Without a row for the job, or without a jail made from it, nothing is jailed, but the corpse
    // event that Capture has inserted stays.
    const ExMasterData *job = Masters::GetByID(enemy.CaptureJob());
    const auto jail = job ? StoredJailData::CreateNew(job, 0) : nullptr;
    if (!jail) return;
    UserData::AddTempJail(jail);
    if (victory.Hero.HasVisual())
        victory.Hero.AddBattleLog(
            QChar(0x3000) + L::S("WORD_TEMP_JAIL")
            + L::F(" {0} (A={1}/D={2}/{3}%)", jail->ByName, jail->Power, jail->Tough, jail->Injury));
    if (DUVService *service = DUVManager::S())
        service->SendSimpleLog(DUVService::Action(), QStringList{"Action", "AddJail", "Jail", jail->StoredJson()});
}

void Capture(Victory &victory)
{
    if (!IsCaptured(victory)) return;
    victory.Phase = "DoCapture";
    const ExMasterData &enemy = *victory.Foe.ThisEnemy();
    const int slot = N::Dice(0, 3);
    const auto item = victory.Chara.CreateNewEquipForCapture(&enemy, slot, 4, 2);
    const auto event = StoredRoomEventData::CreateInstance(Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_CAPTURE, item);
    event->PickingPos = item->ThisPos;
    victory.Chara.CurrentRoom->InsertEvent(event);
    Jail(victory, enemy);
    victory.Hero.LastCapturedSkill = std::make_shared<MasterID>(enemy.SteelSkillID());
    if (victory.Hero.HasP("SoulDevourer") && N::Dice() < Masters::Values.SoulDevourerEnableAmount) {
        victory.Hero.AddFoodParam("IncPowerPLv", 1);
        victory.Hero.SetCurrentParamList();
    }
}

void OfferSkill(Victory &victory, const QString &skillID)
{
    const auto event =
        StoredRoomEventData::CreateInstance(Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_STEELEYES, {}, skillID);
    // This event carries a skill and no item, so the position is fixed at 0, where Capture takes
    // it from the item.
    event->PickingPos = 0;
    victory.Chara.CurrentRoom->InsertEvent(event);
}

void StealSkill(Victory &victory)
{
    if (!victory.Foe.HasP("Stealeyes")) return;
    // A foe without an EnemyID has no enemy row to name a skill, so one of its own is drawn at
    // random.
    if (victory.Foe.EnemyID.isEmpty()) {
        victory.Phase = "StealeyesCorpse";
        if (const auto skill = victory.Foe.PickCompletelyRandomSkill()) OfferSkill(victory, skill->SkillID);
    } else if (const ExMasterData *enemy = victory.Foe.ThisEnemy(); enemy && enemy->SteelSkill()) {
        OfferSkill(victory, enemy->SteelSkill()->ID);
    }
}

const Victory::Step captures[] = {{"CheckCapture", Capture}, {"Stealeyes", StealSkill}};

// ---- what the room holds afterwards

// clang-format off
const Victory::Step loot[] = {
    {"Glint", [](Victory &victory) { if (victory.Hero.HasP("Glint")) victory.Chara.InsertRecentEvent(Run::ROOM_TYPE_CORPSE_SKILL); }},
    {"RoomLeaf", [](Victory &victory) { if (victory.Chara.ContainCurrentRoomState("RoomLeaf")) victory.Chara.InsertRecentEvent(Run::ROOM_TYPE_CORPSE_SKILL); }},
    {"Rummage", [](Victory &victory) { if (victory.Hero.HasP("Rummage")) victory.Chara.AddLootEquippableGearsCommon(true); }},
    {"BossDrop", [](Victory &victory) { if (victory.Foe.IsBoss) victory.Chara.AddLootEquippableGearsCommon(true); }},
    {"Ancientbox", [](Victory &victory) { if (victory.Hero.HasP("Ancientbox")) victory.Chara.InsertRecentEvent(Run::ROOM_TYPE_CORPSE_LEGEND); }},
};
// clang-format on

}

void SettleDrops(Victory &victory) { victory.Run(drops); }
void SettleCapture(Victory &victory) { victory.Run(captures); }
// The rows do not exclude each other: a boss beaten by a hero with Rummage adds common gear twice.
void SettleLoot(Victory &victory) { victory.Run(loot); }

// Another player's character, outside dungeons where they are the floor's own enemies.
void SettleRoamer(Victory &victory)
{
    const ExMasterData *dungeon = victory.Chara.ThisDungeon();
    // In a versus dungeon NextVersusFloor counts the kill, so leaving here keeps one foe from
    // being counted twice. A missing dungeon row counts as not versus.
    if (victory.InBossRoom() || !victory.FoeIsRoamer() || (dungeon && dungeon->ForVersus())) return;
    UserData::GainKillRoamer();
    UserData::AnalyticsAddValue(UserData::ANALYTICS_KEY::KILLPCORPSE, 1);
    GainFragments(victory, victory.Chara.GainedFod(Masters::Values.GainFoDByVersus));
    if (victory.Hero.HasP("Soulcaller")) {
        victory.Hero.AddNewParam("Invincible", 1, 10);
        victory.Hero.SetCurrentParamList();
    }
    if (!victory.Hero.HasP("Cristic07")) return;
    // The loop runs over a copy of the list, whose entries still lead to the hero's own skills.
    const auto skills = victory.Hero.Skills;
    for (const auto &skill : skills) skill->LevelUp(1);
}
