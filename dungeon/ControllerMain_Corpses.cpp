#include "BrackwellCommonException.h"
#include "ControllerMain.h"
#include "ControllerMainv3.h"
#include "DeployManager.h"
#include "L.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "N.h"
#include "PlayedChara.h"
#include "RequiredRow.h"
#include "Tell.h"
#include "TextureManager.h"
#include "UserData.h"

static int DrawSlot() { return N::Dice(0, 3); }
static bool HasItem() { return NewestEvent().PickingItem && NewestEvent().PickingItem->ThisPos != -1; }

// ---- what a corpse offers: stored in its event, so that it stays the same however often it is opened

void ControllerMain::OpenCurrentEvent_Corpse()
{
    PlayDungeonBGM();
    for (const auto &picture : ImgJobCharas)
        if (SceneObject::IsActive(picture)) TextureManager::SetImage(picture, Chara().DispImage);
    switch (Chara().NewRecentRoomEventType()) {
    case ROOM_EVENT_TYPE_CHANGE_SKILL:
    case ROOM_EVENT_TYPE_STEELEYES: OpenCurrentEvent_Corpse_Change_skill(); break;
    case ROOM_EVENT_TYPE_CHANGE_EQUIP:
    case ROOM_EVENT_TYPE_CAPTURE: OpenCurrentEvent_Corpse_Change_equip(); break;
    case ROOM_EVENT_TYPE_PICK_OTHER_EQUIP: OpenCurrentEvent_Corpse_Pick_other_equip(); break;
    case ROOM_EVENT_TYPE_CHANGE_CAMPITEM: OpenCurrentEvent_Corpse_Change_campitem(); break;
    case ROOM_EVENT_TYPE_SKILL_MOD: OpenCurrentEvent_Corpse_Skill_mod(); break;
    default:
        Chara().CurrentRoom->SetCurrentEventContentNo(RandomRoomEventTypeForCorpse());
        ControllerMainv3::Instance()->OnDoneRoomEvent();
    }
    UserData::SaveData();
}

int ControllerMain::RandomRoomEventTypeForCorpse()
{
    const GameVariables &values = Masters::Values;
    const auto draws = [](int rate) { return N::Dice() < rate; };
    const int item =
        Chara().CurrentThemedFloorParam() == "SkillOnly" ? ROOM_EVENT_TYPE_CHANGE_SKILL : ROOM_EVENT_TYPE_CHANGE_EQUIP;
    if (draws(values.DungeonDropItemFromCorpse)) return item;
    if (draws(values.DungeonDropSkillFromCorpseWithFewSkill)) return ROOM_EVENT_TYPE_CHANGE_SKILL;
    if (draws(values.DungeonDropCampItemFromCorpseWithNoCampItem) && CurrentChara->CharaBattler->HasP("Logistics"))
        return ROOM_EVENT_TYPE_CHANGE_CAMPITEM;
    return draws(values.DungeonDropCampItemFromCorpse) ? ROOM_EVENT_TYPE_CHANGE_CAMPITEM : item;
}

// ---- equipment; some adventurers never see any

bool ControllerMain::RefusesEquipment()
{
    const StoredBattlerData &player = *CurrentChara->CharaBattler;
    if (!player.HasP("Infinitechance") && !player.HasP("Jail")) return false;
    FinishEvent();
    return true;
}

void ControllerMain::OpenCurrentEvent_Corpse_equip()
{
    if (RefusesEquipment()) return;
    Chara().RemoveRecentEvent();
    const int slot = DrawSlot();
    const auto event = StoredRoomEventData::CreateInstance(
        ROOM_TYPE_CORPSE, ROOM_EVENT_TYPE_CHANGE_EQUIP, Chara().CreateRandomNewEquip(slot, 4, 2));
    event->PickingPos = slot;
    Chara().CurrentRoom->AddEvent(event);
    ControllerMainv3::Instance()->OnDoneRoomEvent();
}

void ControllerMain::OpenCurrentEvent_Corpse_legend()
{
    if (RefusesEquipment()) return;
    if (!HasItem()) {
        const int slot = DrawSlot();
        NewestEvent().SetItem(slot, Chara().CreateRandomLegendaryEquip(slot, ""), NewestEvent().PickingJobID);
    }
    OpenEquipExchange(Chara().DispImage, L::S("TEXT_EVENT_COFFIN_RESULT_OK"), false);
}

void ControllerMain::OpenCurrentEvent_Corpse_Change_equip()
{
    if (RefusesEquipment()) return;
    if (!HasItem()) {
        const int slot = DrawSlot();
        NewestEvent().SetItem(slot, Chara().CreateRandomNewEquip(slot, 3, 1), "");
    }
    const bool isCapture = NewestEvent().RoomEventType == ROOM_EVENT_TYPE_CAPTURE;
    OpenEquipExchange(
        Chara().DispImage, L::S(isCapture ? "TEXT_EVENT_CAPTURE" : "TEXT_EVENT_CHANGE_EQUIP"), !isCapture);
}

void ControllerMain::OpenCurrentEvent_Corpse_Pick_other_equip()
{
    if (RefusesEquipment()) return;
    if (!HasItem() || !NewestEvent().HasJob()) {
        const ExMasterData *job = RequiredRow(MasterQuery::GetRandomJob(), "job to find an item of");
        const int slot = DrawSlot();
        NewestEvent().SetItem(slot, Chara().CreateRandomNewEquipByOtherJob(job, slot, 3, 1), job->ID);
    }
    OpenEquipExchange(NewestEvent().ThisJob()->DispImage(), L::S("TEXT_EVENT_CHANGE_EQUIP"), true);
}

// ---- skills

static const ExMasterData *DrawSkill() { return RequiredRow(Chara().PickupRandomNewSkill(1, 4), "skill to find"); }

// The ID of a mod that comes with the skill; "" for most.
static QString DrawMod(const ExMasterData &skill)
{
    if (!Chara().IsChangedSkills() && N::Dice() >= Masters::Values.SkillModRandomPopRate) return "";
    const ExMasterData *mod = Chara().RandomSkillMod(skill);
    return mod ? mod->ID : "";
}

void ControllerMain::OpenCurrentEvent_Corpse_skill()
{
    Chara().RemoveRecentEvent();
    const ExMasterData *skill = nullptr;
    try {
        skill = DrawSkill();
    } catch (const std::exception &failure) {  // the run goes on without it
        qWarning().noquote() << failure.what();
        DeployManager::OpenErrorDialog("DGN-CHR-003");
        return ControllerMainv3::Instance()->OnDoneRoomEvent();
    }
    const auto event =
        StoredRoomEventData::CreateInstance(ROOM_TYPE_CORPSE, ROOM_EVENT_TYPE_CHANGE_SKILL, {}, skill->ID);
    event->PickingPos = 0;
    event->PickingSkillModID = DrawMod(*skill);
    Chara().CurrentRoom->AddEvent(event);
    ControllerMainv3::Instance()->OnDoneRoomEvent();
}

// With room for one more the offer is added, otherwise it takes a place.
void ControllerMain::OpenCurrentEvent_Corpse_Change_skill()
{
    const auto &skills = Chara().CharaBattler->Skills;
    const int held = int(skills.size());
    if (NewestEvent().PickingPos == -1 || !NewestEvent().ThisSkill()) {
        const ExMasterData *skill = DrawSkill();
        NewestEvent().SetSkill(held < BATTLER_SKILL_NUM_MAX ? SKILL_ADDED : 0, skill, "");
        NewestEvent().PickingSkillModID = DrawMod(*skill);
    }
    int &place = NewestEvent().PickingPos;
    if (held < BATTLER_SKILL_NUM_MAX && place < BATTLER_SKILL_NUM_MAX) place = SKILL_ADDED;
    else if (held >= BATTLER_SKILL_NUM_MAX && place == SKILL_ADDED) place = 0;
    const HeldSkill chosen = skills.value(place);
    if (chosen && ((place == 0 && !NewestEvent().ChosePlace) || chosen->Locked)) {
        place = PlaceToReplace();
        NewestEvent().ChosePlace = false;
    }
    const bool wasSeen = NewestEvent().RoomEventType == ROOM_EVENT_TYPE_STEELEYES;
    OpenSkillExchange(L::S(wasSeen ? "TEXT_EVENT_STEEL_EYES" : "TEXT_EVENT_CHANGE_SKILL"), !wasSeen);
}

void ControllerMain::OpenCurrentEvent_Corpse_Change_campitem()
{
    if (!NewestEvent().ThisSkill())
        Chara().SetChangingSkillID(RequiredRow(Chara().PickupRandomNewCampitem(1, 4), "camp item to find")->ID);
    OpenCampItemExchange();
}

void ControllerMain::OpenCurrentEvent_Corpse_Skill_mod()
{
    const auto &skills = Chara().CharaBattler->Skills;
    if (skills.isEmpty()) return FinishEvent();  // there is nothing to change
    if (NewestEvent().PickingPos == -1 || !NewestEvent().ThisSkill()) {
        const int place = N::Dice(0, int(skills.size()));
        const ExMasterData *skill = RequiredRow(skills[place]->ThisSkill(), "skill " + skills[place]->SkillID);
        const ExMasterData *mod = Chara().RandomSkillMod(*skill);
        if (!mod) throw BrackwellCommonException("No mod fits " + skill->ID);
        NewestEvent().SetSkill(place, skill, "");
        NewestEvent().PickingSkillModID = mod->ID;
    }
    OpenSkillModExchange();
    if (UserData::GetFreeValue("RoomTutorial-SkillMod") > 0) return;
    UserData::SetFreeValue("RoomTutorial-SkillMod", 1);
    TellByKey("TEXT_ALERT_ABOUT_SKILL_MOD");
}
