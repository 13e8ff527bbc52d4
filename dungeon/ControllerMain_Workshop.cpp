#include "ControllerMain.h"
#include "ControllerMainv3.h"
#include "L.h"
#include "N.h"
#include "PlayedChara.h"

// ---- smiths and teachers: their offers are drawn at the first opening

// The first slot whose items have any effect: to some adventurers weapons come plain.
static int FirstSlot() { return Chara().CanHaveParams(0) ? 0 : 1; }

static void DrawOffer(StoredCharaData::Equip (StoredCharaData::*create)(int), int firstSlot = 0)
{
    if (NewestEvent().PickingPos != -1) return;
    const int slot = N::Dice(firstSlot, 3);
    NewestEvent().SetItem(slot, (Chara().*create)(slot), "");
}

void ControllerMain::OpenCurrentEvent_Event_forge()
{
    DrawOffer(&StoredCharaData::CreateForgedEquip);
    OpenEquipExchange(L::S("WORD_IMAGE_SHOP"), L::S("TEXT_EVENT_FORGE_EQUIP", ""), true);
}

void ControllerMain::OpenCurrentEvent_Event_refine()
{
    if (RefusesEquipment()) return;
    DrawOffer(&StoredCharaData::CreateRefinedEquip, FirstSlot());
    OpenEquipExchange(L::S("WORD_IMAGE_SHOP"), L::S("TEXT_EVENT_REFINE_EQUIP"), true);
}

void ControllerMain::OpenCurrentEvent_Event_learn_skill() { OpenCurrentEvent_Corpse_Change_skill(); }

void ControllerMain::OpenCurrentEvent_Event_skill_mod()
{
    NewestEvent().RoomType = ROOM_TYPE_CORPSE;
    NewestEvent().RoomEventType = ROOM_EVENT_TYPE_SKILL_MOD;
    ControllerMainv3::Instance()->OnDoneRoomEvent();
}

// ---- a merchant: five items for one slot, the last of them legendary

void ControllerMain::OpenCurrentEvent_Equip_shop()
{
    if (RefusesEquipment()) return;
    auto &lineup = Chara().CurrentShopItemList;
    if (lineup.isEmpty()) {
        const int slot = N::Dice(FirstSlot(), 3);
        for (int i = 0; i < 4; ++i) lineup.append(Chara().CreateRandomNewEquip(slot, 4, 1));
        lineup.append(Chara().CreateRandomLegendaryEquip(slot, ""));
    }
    Rotater->OpenPanel(PANEL_SHOP);
}
