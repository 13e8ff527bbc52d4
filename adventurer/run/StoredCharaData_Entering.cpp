#include "L.h"
#include "Masters.h"
#include "N.h"
#include "Run.h"
#include "StoredCharaData.h"
#include "UserData.h"

// What the new room does to the adventurer, to its own events and to the rooms behind it.

namespace {

using Room = StoredRoomData;

void RemoveEvents(Room &room, std::initializer_list<const char *> types)
{
    room.NewRoomEvents.removeIf([&](const auto &event) {
        return std::any_of(types.begin(), types.end(), [&](const char *type) { return event->RoomType == type; });
    });
}

void HoldOnly(Room &room, const char *event)
{
    room.ClearEvents();
    room.AddEvent(event, 0);
}

void CountVisit(StoredCharaData &run)
{
    const Room &room = *run.CurrentRoom;
    const auto mission = [](const char *what, int number) {
        UserData::AddMissionsValue(what + QString::number(number), 1);
    };
    mission("EnterRoom-", room.RoomColor);
    if (room.RoomState != 0) mission("EnterRoomState-", room.RoomState);
    for (const double state : room.RoomStates) mission("EnterRoomState-", int(state));
    while (run.MiasmaColors.size() < 8) run.MiasmaColors.append(0);
    ++run.MiasmaColors[std::clamp(room.RoomColor, 0, 7)];
}

// The two rooms behind the one that was chosen come next. Who went further than the next rooms sees new ones.
void LookAhead(StoredCharaData &run, int index)
{
    auto &ahead = run.ProgressRooms;
    if (index > 1) {
        run.LayOutRoomsAhead();
        ahead = ahead.mid(2);
    } else {
        ahead = ahead.mid(2 + 2 * index, 2);
    }
    run.SetProgressRoom(2);
    if (run.ContainCurrentRoomState("RoomHidden") || run.CharaBattler->HasP("Beyondstars")) run.LayOutRoomsAhead();
    if (run.ContainCurrentRoomState("RoomForked") && ahead.size() > 5) ahead[2]->Closed = ahead[4]->Closed = true;
}

// ---- states that come and go

void RefillEquipment(const StoredCharaData &run)
{
    StoredBattlerData &hero = *run.CharaBattler;
    for (const auto &item : std::as_const(hero.Equips))
        for (const StateRecord &state : std::as_const(item->States))
            if (const ExMasterData *effect = state->ThisEffect())
                state->value = run.NewStateValue(*effect, state->value);
    hero.SetEquipParamList();
    hero.SetCurrentParamList();
}

void PopChange(
    StoredBattlerData &hero, const char *sign, const char *color, const ExMasterData *effect, const char *roomKey)
{
    if (effect && hero.HasVisual())
        hero.AddPopupVisual(L::CL(sign + effect->DispName(), color) + L::CL(" (" + L::S(roomKey) + ")", "BBB"));
}

void LosePassive(StoredBattlerData &hero, const char *roomKey)
{
    if (hero.FoodParamList.isEmpty()) return;
    const StateRecord lost = hero.FoodParamList.takeAt(N::Dice(0, int(hero.FoodParamList.size())));
    hero.SetCurrentParamList();
    PopChange(hero, "-", "F00", lost->ThisEffect(), roomKey);
}

void GainIllusion(StoredBattlerData &hero)
{
    const ExMasterData *effect = Masters::PickRand(Masters::GetAllWithTag("effect", "Illusion"));
    if (!effect) return;
    hero.AddFoodParam(effect->ParamKey(), effect->DefaultValue() * (effect->RarityRelated() ? 5 : 1));
    hero.SetCurrentParamList();
    PopChange(hero, "+", "0FF", effect, "MasterName-RS000034");
}

// ---- rooms that shape the way ahead

void EnterChamber(StoredCharaData &run)
{
    for (int index = 0; index < run.ProgressRooms.size(); ++index) {
        Room &room = *run.ProgressRooms[index];
        if (room.ContainRoomState("RoomChamber")) room.RemoveAllStates();
        if (index < 6) room.Closed = index != 1 && index != 5;
        const auto isCorpse = [](const auto &event) { return event->RoomType == Run::ROOM_TYPE_CORPSE; };
        const auto &events = room.NewRoomEvents;
        if (events.size() <= 1 && std::none_of(events.cbegin(), events.cend(), isCorpse))
            room.AddEvent(Run::ROOM_TYPE_CORPSE, 0);
    }
}

void EnterNest(StoredCharaData &run)
{
    for (int index = 0; index < run.ProgressRooms.size(); ++index) {
        Room &room = *run.ProgressRooms[index];
        if (room.ContainRoomState("RoomNest")) room.RemoveAllStates();
        if (index < 6) room.Closed = index == 2 || index == 4;
        if (index != 5) continue;
        room.RoomState = run.RandomRoomState();
        HoldOnly(room, UserData::GetFreeValue("Glyph") >= 5 ? Run::ROOM_TYPE_DISASTER : Run::ROOM_TYPE_CONQUEST);
    }
}

void ShapeWay(StoredCharaData &run)
{
    auto &ahead = run.ProgressRooms;
    if (run.ContainCurrentRoomState("RoomExtreme"))
        for (const auto &room : std::as_const(ahead)) HoldOnly(*room, Run::ROOM_TYPE_CONQUEST);
    if (run.ContainCurrentRoomState("RoomUrn"))
        for (const auto &room : ahead.mid(3, 4)) HoldOnly(*room, Run::ROOM_TYPE_OPENED_PLAYER_CORPSE);
    if (run.ContainCurrentRoomState("RoomChamber")) EnterChamber(run);
    if (run.ContainCurrentRoomState("RoomNest")) EnterNest(run);
}

// ---- rooms that mark the adventurer

void EnterDistortion(StoredBattlerData &hero)
{
    if (const double held = hero.PVal("EF000190"); hero.HasP("EF000191") && held > 0)  // Far Echo, Far Side
        hero.AddFoodParam("EF000190", held);                                           // Far Echo
    else hero.RemoveFoodParam("EF000190");                                             // Far Echo
    hero.SetCurrentParamList();
}

void EnterGate(StoredBattlerData &hero)
{
    if (hero.HasP("EF000191")) hero.RemoveFoodParam("EF000191");                     // Far Side
    else hero.AddFoodParam("EF000191", 1);                                           // Far Side
    if (hero.HasP("EF000183")) hero.AddFoodParam("Petrify", hero.PVal("EF000183"));  // Gate Frost
    hero.SetCurrentParamList();
}

void EnterGrave(StoredCharaData &run)
{
    run.AddLootEquippableGearsCommon(false);
    run.CharaBattler->AddFoodParam("EF000188", N::Dice(1, 5));  // Grave Soil
    run.CharaBattler->SetCurrentParamList();
}

void CountEvent(StoredCharaData &run)
{
    using Total = UserData::ANALYTICS_KEY;
    const auto &events = run.CurrentRoom->NewRoomEvents;
    if (std::none_of(
            events.cbegin(), events.cend(), [](const auto &event) { return event->RoomType == Run::ROOM_TYPE_EVENT; }))
        return;
    for (const Total total : {Total::PICKTOTAL, Total::PICKEVENT}) {
        UserData::AnalyticsAddValue(total, Run::GainAchiveCount);
        run.AddStatisticValue(UserData::NameOf(total), Run::GainAchiveCount);
    }
    if (const double met = UserData::GetAnalyticsValue(Total::PICKEVENT); met >= 1000)
        UserData::SendPlatformAchivement(L::S("KEY_PLATFORM_ACHIVE_EVENTS"), met);
}

}

void StoredCharaData::_GoProgressRoom_AfterSetCurrentRoom(int index)
{
    StoredBattlerData &hero = *CharaBattler;
    Room &room = *CurrentRoom;
    CountVisit(*this);
    LookAhead(*this, index);

    // Nobody Home
    if (hero.HasP("Pocketwatch") || GetSpreadCurseValue("FSP00052") > 0) RemoveEvents(room, {Run::ROOM_TYPE_BATTLE});
    if (hero.HasP("Trans")) RefillEquipment(*this);
    if (ContainCurrentRoomState("RoomDispel")) LosePassive(hero, "MasterName-RS000031");
    if (ContainCurrentRoomState("RoomIllusion") || GetSpreadCurseValue("FSP00059") > 0) {  // Changing Tastes
        LosePassive(hero, "MasterName-RS000034");
        GainIllusion(hero);
    }
    if (hero.HasP("Transparent")) {
        room.RoomTypes.clear();
        RemoveEvents(
            room, {Run::ROOM_TYPE_BATTLE, Run::ROOM_TYPE_RISKY, Run::ROOM_TYPE_ROAMER, Run::ROOM_TYPE_SPECIAL_BATTLE});
    }
    if (hero.HasP("Royalroad") && room.RoomState != 0) room.RemoveAllStates();
    ShapeWay(*this);

    if (ContainCurrentRoomState("RoomDistortion")) EnterDistortion(hero);
    if (ContainCurrentRoomState("RoomGate")) EnterGate(hero);
    if (ContainCurrentRoomState("RoomGrave")) EnterGrave(*this);
    // Light Fingers
    if (hero.HasP("EFL00075") && ContainCurrentRoomState("RoomTorch")) AddLootEquippableGearsCommon(false);
    CountEvent(*this);
    if (ProgressRooms.size() >= 3 && ProgressRooms[0]->Closed && ProgressRooms[1]->Closed)
        ProgressRooms[1]->Closed = false;
}
