#include "RankingService.h"
#include "Masters.h"
#include "Stranger.h"
#include "CloseGaps.h"
#include "RoomStateRows.h"
#include "Run.h"
#include "S.h"
#include "StoredCharaData.h"
#include <QDebug>
#include <cmath>

// Records that were damaged or made elsewhere: rules rely on lists without gaps, on numbers within their limits and on
// three items worn.

namespace {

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
    room.RoomColor = std::clamp(room.RoomColor, 0, 7);
    if (!RoomStateRows::Row(room.RoomState)) room.RoomState = 0;
    for (const auto &event : std::as_const(room.NewRoomEvents)) {
        if (event->CurrentRoamer) Repair(*event->CurrentRoamer);
        if (event->PickingItem) Repair(event->PickingItem->States);
    }
}

// ---- others may play another version of the game, or cheat

QList<Records<StoredStateData> *> StateListsOf(StoredBattlerData &fighter)
{
    QList lists = {&fighter.CurrentParamList, &fighter.EquipParamList, &fighter.FoodParamList, &fighter.TempParamList};
    for (const auto &item : std::as_const(fighter.Equips))
        if (item) lists.append(&item->States);
    for (const auto &skill : std::as_const(fighter.Skills))
        if (skill) lists.append(&skill->States);
    return lists;
}

// Throws for a record that no game can have written.
void Check(const StoredCharaData *chara)
{
    if (!chara || !chara->CharaBattler) throw std::runtime_error("It holds no adventurer.");
    StoredBattlerData &fighter = *chara->CharaBattler;
    if (fighter.Equips.size() != 3 || fighter.Equips.contains(nullptr))
        throw std::runtime_error("The adventurer does not wear three items.");
    QList<double> numbers = {chara->CurrentScore, chara->CurrentBossRate, fighter.MaxHP(), fighter.HP(),
        fighter.Shield(), fighter.Barrier(), fighter.Exp()};
    for (const auto *states : StateListsOf(fighter))
        for (const StateRecord &state : *states)
            if (state) numbers.append(state->value);
    // The reader gives the largest number there is for an infinite one.
    const auto isFinite = [](double number) { return std::abs(number) < std::numeric_limits<double>::max(); };
    if (!std::ranges::all_of(numbers, isFinite)) throw std::runtime_error("A number is not finite.");
}

void Limit(StoredBattlerData &fighter)
{
    const MasterRows effects = Masters::GetAll("effect");
    for (auto *states : StateListsOf(fighter))
        states->removeIf([&](const StateRecord &state) { return !effects.contains(state->ThisEffect()); });
    fighter.Skills.removeIf([](const auto &skill) { return !skill->ThisSkill(); });
    fighter.ByName = Stranger::Words(fighter.ByName, 32);
}

}

void StoredCharaData::Repair()
{
    CurrentFloor = std::clamp(CurrentFloor, 1, 100'000);
    ProgressSum = std::clamp(ProgressSum, 0, 100'000'000);
    ProgressInFloor = std::clamp(ProgressInFloor, 0, 1'000'000);
    CurrentBossRate = std::min(Within(CurrentBossRate, 0), 1000.0);
    if (!RoomStateRows::Row(CurrentFloorFreqState)) CurrentFloorFreqState = 0;
    if (ThisDungeonTypes != Run::DUNGEON_TYPE_NORMAL && !ThisDungeon()) ThisDungeonTypes = Run::DUNGEON_TYPE_NORMAL;
    CurrentScore = Within(CurrentScore, 0);
    if (!CurrentRoom) CurrentRoom = std::make_shared<StoredRoomData>();
    CloseGaps(ProgressRooms, CharaLogs, BattleLogList, CurrentShopItemList);
    ::Repair(*CurrentRoom);
    for (const auto &room : std::as_const(ProgressRooms)) ::Repair(*room);
    for (const auto &item : std::as_const(CurrentShopItemList)) ::Repair(item->States);
    for (const auto &fighter : {CharaBattler, CurrentEnemyBattler}) {
        if (!fighter) continue;
        fighter->IsEnemy = fighter == CurrentEnemyBattler;
        ::Repair(*fighter);
    }
    if (CampItem) ::Repair(CampItem->States);
}

std::shared_ptr<StoredCharaData> StoredCharaData::OfAnotherPlayer(const QString &packed)
{
    constexpr qsizetype MostBytes = 4 << 20;
    try {
        const auto chara = Json::Read<std::shared_ptr<StoredCharaData>>(RankingService::Unpacked(packed, MostBytes));
        Check(chara.get());
        chara->Repair();
        Limit(*chara->CharaBattler);
        chara->LastMessage = Stranger::Words(chara->LastMessage);
        return chara;
    } catch (const std::runtime_error &failure) {
        qWarning("Can not open ranking data.\n%s", failure.what());
        return nullptr;
    }
}
