#include "EventEffects.h"
#include "Analytics.h"
#include "MasterQuery.h"
#include "PlayedChara.h"
#include "RequiredRow.h"
#include "UserData.h"

bool EventEffects::StripRandomEquip()
{
    if (Player().Equips.isEmpty()) return false;
    StoredEquipData &item = *MasterQuery::GetRandomPick(Player().Equips);
    item.States.clear();
    item.ByName = "";
    item.IsLegend = false;
    Player().SetEquipParamList();
    Player().SetCurrentParamList();
    return true;
}

void EventEffects::RemoveBattlesAhead()
{
    for (const auto &room : Chara().ProgressRooms)
        room->NewRoomEvents.removeIf([](const auto &event) {
            return event->RoomType == Run::ROOM_TYPE_BATTLE || event->RoomType == Run::ROOM_TYPE_RISKY;
        });
}

bool EventEffects::GrantAmulet(const ExMasterData &amulet)
{
    if (UserData::HasAmulet(amulet.ID)) {
        UserData::SetTempPayingSoulstone(amulet.SellPrice());
        UserData::OnHeaderChange.Invoke();
        UserData::ApplyTempPayingSoulstone();
        return false;
    }
    UserData::AddNewAmulet(amulet.ID);
    UserData::AddAdventureLog({"AMULET", amulet.ID});
    Analytics::CustomEvent("PickAmulet", {{"AmuletID", amulet.ID}});
    return true;
}

void EventEffects::GrantContract(const ExMasterData &contract)
{
    UserData::AddNewFood(contract.ID);
    UserData::AddAdventureLog({"FOOD", contract.ID});
    Analytics::CustomEvent("PickFood", {{"FoodID", contract.ID}});
}

const ExMasterData *EventEffects::DrawLabPart(bool isRare)
{
    const int difficulty = Run::CurrentDifficulty();
    return RequiredRow(
        isRare ? MasterQuery::GetNewRandomLabByPickRare(difficulty) : MasterQuery::GetNewRandomLabByPick(difficulty),
        "lab part to find");
}
