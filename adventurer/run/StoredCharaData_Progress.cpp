/*
 * Takes the adventurer from one room to the next and settles all that the walk changes: cooldowns,
 * timed states, the counters of progress, healing and rerolls. During the first two phases
 * CurrentRoom is still the room being left, so ContainCurrentRoomState asks about that one, and
 * the room ahead must be reached through ProgressRooms[index]. The save comes last, when the move
 * is complete.
 */
#include "BrackwellCommonException.h"
#include "EffectRows.h"
#include "L.h"
#include "Masters.h"
#include "N.h"
#include "Run.h"
#include "S.h"
#include "StoredCharaData.h"
#include "UserData.h"

// One move, in four phases: what the room being left and the walk do, the rerolls anew, what the new room does
// (_Entering), who waits in it (_Encounter). The order is part of the rules.

void StoredCharaData::GoProgressRoom(int index)
{
    // value() gives null for an index outside the list, so this covers both a wrong index and an
    // empty entry, before anything has changed.
    if (!ProgressRooms.value(index))
        throw BrackwellCommonException(S::F("[GoProgressRoom] No room {0} of {1}", index, ProgressRooms.size()));
    CharaBattler->SetStackedActionCleared();  // no save knows what has happened in the last room
    ++ProgressInFloor;
    LastMessage = "";
    _GoProgressRoom_BeforePastTurn();
    _GoProgressRoom_AfterPastTurn(index);
    CurrentRoom = ProgressRooms[index];
    _GoProgressRoom_AfterSetCurrentRoom(index);
    _GoProgressRoom_Battle();
    UserData::SaveData();
}

namespace {

void RestSkills(const StoredBattlerData &hero, int turns)
{
    for (const auto &skill : hero.Skills) skill->ReduceCooldown(turns, 0);
}

// The current parameters are set anew right after the removal, so that states which are gone stop
// counting. IsOver is a plain function pointer: a lambda passed here can't capture anything.
void RemoveTimed(StoredBattlerData &hero, bool (*IsOver)(const StateRecord &))
{
    hero.TempParamList.removeIf(IsOver);
    hero.SetCurrentParamList();
}

void SleepBehindLock(StoredCharaData &run)
{
    StoredBattlerData &hero = *run.CharaBattler;
    // Fills up HP without taking away what is above the maximum.
    hero.SetHP(std::max(hero.HP(), hero.MaxHP()));
    // Ten turns pass at once. A state with 10 turns left comes to 0 and stays, one with 9 comes to
    // -1 and goes.
    for (const StateRecord &state : std::as_const(hero.TempParamList)) state->LastTurn -= 10;
    RemoveTimed(hero, [](const StateRecord &state) { return state->LastTurn < 0 || state->MaxLastTurn < 0; });
    RestSkills(hero, 10);
    if (run.CampItem) run.CampItem->ReduceCooldown(10, 0);
}

// The way out of some rooms is longer, or leads back.
void FindWayOut(StoredCharaData &run)
{
    // One of these applies at most, and RoomDrown goes first. GoProgressRoom has already counted
    // the step within the floor, so a maze at 12 goes to 13 and back to 8. It leads back just
    // while ProgressSum is below what the floors so far ask for, so it can't hold anyone forever.
    if (run.ContainCurrentRoomState("RoomDrown")) {
        run.ProgressSum += 10;
        run.ProgressInFloor += 10;
    } else if (run.ContainCurrentRoomState("RoomTrace")) {
        run.ProgressInFloor += 20;
    } else if (run.ContainCurrentRoomState("RoomMaze")) {
        if (run.ProgressSum < run.CurrentFloor * Masters::Values.ForceToBossRoomNum)
            run.ProgressInFloor = std::max(0, run.ProgressInFloor - 5);
    } else if (run.ContainCurrentRoomState("RoomLocked")) {
        SleepBehindLock(run);
    }
}

void HealByWalking(const StoredCharaData &run)
{
    StoredBattlerData &hero = *run.CharaBattler;
    // With 1000 MaxHP and a Healbymove of 12 this is 62; a HealbymovePer of 3 adds 30 more.
    double healed = N::Round(hero.MaxHP() * 0.05f + hero.PVal("Healbymove"));
    if (hero.HasP("HealbymovePer")) healed += N::Round(hero.MaxHP() * hero.PVal("HealbymovePer") / 100);
    hero.HealHP(run.GetSpreadCurseValue("FSP00041") > 0 ? 0 : healed);  // No Rest
}

}

// ---- the room being left, and the walk

void StoredCharaData::_GoProgressRoom_BeforePastTurn()
{
    StoredBattlerData &hero = *CharaBattler;
    const auto isCooling = [](const auto &skill) { return skill->IsUnderCooldown(); };
    if (hero.HasP("Preparation")) RestSkills(hero, int(std::clamp(hero.PVal("Preparation"), 1.0, 3.0)));
    // Comes after "Preparation", which may have made a skill ready, and then this room gives
    // nothing. The cooldown of RoomCliff is added after both, so neither of them takes it off
    // again.
    if (ContainCurrentRoomState("RoomSilent") && std::all_of(hero.Skills.cbegin(), hero.Skills.cend(), isCooling))
        RestSkills(hero, 99);
    if (ContainCurrentRoomState("RoomCliff")) hero.AddCooldownToAllSkill(3, L::S("MasterName-RS000057"));
    if (const double turns = ThisDungeonValue("MoveCD+"); turns > 0)
        hero.AddCooldownToAllSkill(turns, ThisDungeon()->DispName());

    UserData::AnalyticsAddValue(UserData::ANALYTICS_KEY::ROOMNUM, 1);
    AddStatisticValue("ROOMNUM", 1);
    hero.LoseFreeKeys(Run::BATTLER_USE_INIT_SKILL);
    FindWayOut(*this);
    // The upper end of the dice is exclusive, so the size fits as a bound, but the list must not
    // be empty.
    if (ContainCurrentRoomState("RoomGlyph") && !hero.Skills.isEmpty())
        hero.Skills[N::Dice(0, int(hero.Skills.size()))]->LevelUp(1);
    // SetProgressRoomOption looks for this state and then gives the rooms ahead the state of the
    // current room.
    if (ContainCurrentRoomState("RoomDirect")) {
        hero.AddNewParam("BlessOfThe4Gods", 1, 26);
        hero.SetCurrentParamList();
    }
    if (hero.HasP("GoodSleep")) RemoveTimed(hero, [](const StateRecord &state) { return !state->IsGood(); });
    // Each timed state that is left starts again from its full length, held between 1 and 6 turns.
    // One with a length of 12 gets 6, even if it had 9 left.
    if (ContainCurrentRoomState("RoomMiracle"))
        for (const StateRecord &state : std::as_const(hero.TempParamList))
            state->LastTurn = std::clamp(state->MaxLastTurn, 1, 6);

    ++ProgressSum;
    // With "Dash" at level 2 a step adds 12. DrawStep compares this rate with the dice, and from
    // 100 on a boss is certain.
    CurrentBossRate += 6 + 3 * hero.Levels("Dash");
    // Healing comes before "Cristic02" clears all timed states, so those can still add to it.
    HealByWalking(*this);
    if (hero.HasP("Cristic02")) RemoveTimed(hero, [](const StateRecord &) { return true; });
    hero.PastBattlerTurn();
    hero.RunOK = false;
}

void StoredCharaData::_GoProgressRoom_AfterPastTurn(int index)
{
    StoredBattlerData &hero = *CharaBattler;
    // The torch is looked for in the room ahead, while RoomDrown below belongs to the room being
    // left.
    if (CampItem)
        CampItem->ReduceCooldown(
            1 + (ProgressRooms[index]->ContainRoomState("RoomTorch") ? hero.Levels("Supplyroute") : 0), 0);
    // Ten turns on top of the one that has already passed, in step with the ten rooms FindWayOut
    // added.
    if (ContainCurrentRoomState("RoomDrown"))
        for (int turn = 0; turn < 10; ++turn) hero.PastBattlerTurn();

    FreeReroll = DefaultRerollNumFree();
    CostedReroll = DefaultRerollNumCosted();
    // The chance is the parameter's value, but no more than the table gives for it.
    const bool isRefused = hero.HasP("Years2021")
                        && std::min(hero.PVal("Years2021"), double(EffectRows::LevelPower0("Years2021"))) > N::Dice();
    // Birthday, Death's Clerk
    if (isRefused || hero.HasP("EFJ00052") || hero.HasP("EFL00079")) FreeReroll = CostedReroll = 0;
    if (hero.HasP("Cristic04")) CostedReroll = N::RatedPer(CostedReroll, EffectRows::LevelPower0("Cristic04"));
    hero.SetHP(std::max(hero.HP(), 1.0));  // walking never kills
}
