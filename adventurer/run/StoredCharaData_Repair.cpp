/*
 * Brings a loaded run back within the limits the rules expect, changing it in place.
 * StoredCharaData::Repair starts with the run's own numbers, replaces a missing room or
 * adventurer, and then hands rooms, fighters and items to the overloads for each type. In each of
 * them gaps are closed before the entries are used, since the loops don't test for null.
 */
#include "CloseGaps.h"
#include "RoomStateRows.h"
#include "Run.h"
#include "StoredCharaData.h"
#include <cmath>

// Records that were damaged or made elsewhere: rules rely on lists without gaps, on numbers within their limits and on
// three items worn.

namespace {

// NaN and both infinities become the least value, not the largest; finite numbers are held between
// least and 1e12.
double Within(double value, double least) { return std::isfinite(value) ? std::clamp(value, least, 1e12) : least; }

void Repair(Records<StoredStateData> &states)
{
    CloseGaps(states);
    for (const StateRecord &state : std::as_const(states)) {
        state->value = Within(state->value, 0);
        state->LastTurn = std::clamp(state->LastTurn, 0, 10'000);
    }
}

void Repair(StoredBattlerData &fighter)
{
    fighter.SetLevel(std::clamp(fighter.Level(), 1, 10'000));
    // MaxHP is at least 1, while HP may be 0. HP above the maximum is left alone, as some rules
    // allow it.
    fighter.SetMaxHP(Within(fighter.MaxHP(), 1));
    fighter.SetHP(Within(fighter.HP(), 0));
    fighter.SetShield(Within(fighter.Shield(), 0));
    fighter.SetBarrier(Within(fighter.Barrier(), 0));
    fighter.SetExp(Within(fighter.Exp(), 0));
    for (auto *states :
        {&fighter.CurrentParamList, &fighter.EquipParamList, &fighter.FoodParamList, &fighter.TempParamList})
        Repair(*states);
    CloseGaps(fighter.Skills);
    for (const auto &skill : std::as_const(fighter.Skills)) {
        Repair(skill->States);
        skill->SkillLevelPlus = std::clamp(skill->SkillLevelPlus, 0, 99);
        skill->LastCooldown = std::clamp(skill->LastCooldown, 0, 99);
    }
    // Cuts surplus items and adds empty places, which the loop below fills with blank items.
    // Enemies keep as many as they have, so IsEnemy must be right before this is called.
    if (!fighter.IsEnemy) fighter.Equips.resize(3);
    for (int slot = 0; slot < fighter.Equips.size(); ++slot) {
        auto &item = fighter.Equips[slot];
        if (!item) {
            item = std::make_shared<StoredEquipData>();
            item->ThisPos = slot;
        }
        Repair(item->States);
    }
}

void Repair(StoredRoomData &room)
{
    CloseGaps(room.NewRoomEvents);
    // The same range that SetEvents draws from.
    room.RoomColor = std::clamp(room.RoomColor, 0, 7);
    if (!RoomStateRows::Row(room.RoomState)) room.RoomState = 0;
    for (const auto &event : std::as_const(room.NewRoomEvents)) {
        if (event->CurrentRoamer) Repair(*event->CurrentRoamer);
        if (event->PickingItem) Repair(event->PickingItem->States);
    }
}

}

void StoredCharaData::Repair()
{
    CurrentFloor = std::clamp(CurrentFloor, 1, 100'000);
    ProgressSum = std::clamp(ProgressSum, 0, 100'000'000);
    ProgressInFloor = std::clamp(ProgressInFloor, 0, 1'000'000);
    CurrentBossRate = std::min(Within(CurrentBossRate, 0), 1000.0);
    if (!RoomStateRows::Row(CurrentFloorFreqState)) CurrentFloorFreqState = 0;
    // The normal dungeon is what is fallen back on, so it isn't tested itself.
    if (ThisDungeonTypes != Run::DUNGEON_TYPE_NORMAL && !ThisDungeon()) ThisDungeonTypes = Run::DUNGEON_TYPE_NORMAL;
    CurrentScore = Within(CurrentScore, 0);
    if (!CurrentRoom) CurrentRoom = std::make_shared<StoredRoomData>();
    if (!CharaBattler) {  // begins again at the first level
        CharaBattler = std::make_shared<StoredBattlerData>();
        CharaBattler->Init(ByName, DispImage);
        CharaBattler->JobID = JobID;
    }
    CloseGaps(ProgressRooms, CharaLogs, BattleLogList, CurrentShopItemList);
    ::Repair(*CurrentRoom);
    // The :: is needed, because within this method a plain Repair finds the member, which takes no
    // argument.
    for (const auto &room : std::as_const(ProgressRooms)) ::Repair(*room);
    for (const auto &item : std::as_const(CurrentShopItemList)) ::Repair(item->States);
    for (const auto &fighter : {CharaBattler, CurrentEnemyBattler}) {
        if (!fighter) continue;
        // Set by the place the fighter has in the run, whatever the record says, because the
        // repair of the items depends on it.
        fighter->IsEnemy = fighter == CurrentEnemyBattler;
        ::Repair(*fighter);
    }
    if (CampItem) ::Repair(CampItem->States);
}
