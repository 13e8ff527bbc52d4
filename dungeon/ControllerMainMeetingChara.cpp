#include "ControllerMainMeetingChara.h"
#include "AsyncManager.h"
#include "ClosingStep.h"
#include "ControllerMain.h"
#include "ControllerMainv3.h"
#include "L.h"
#include "Label.h"
#include "MasterQuery.h"
#include "N.h"
#include "PlayedChara.h"
#include "TextureManager.h"
#include "UserData.h"
#include "m_union.h"

void ControllerMainMeetingChara::OpenScreen(const Fighter &target, const QString &message)
{
    Target = target;
    TargetUnion = target->ThisUnion();
    TextureManager::SetImage(ImgStand, target->DispImage);
    const int relation = RelationWithThisCorpse();
    const char *const word = relation > 0 ? "WD-Relation-Friendly"
                           : relation < 0 ? "WD-Relation-Hostile"
                                          : "WD-Relation-Neutral";
    LblBody->SetText(
        L::S("DC-Event-Player-Corpse", message.isEmpty() ? "" : "\"" + message + "\"", L::S("WD-Relation"), L::S(word))
            .trimmed());
    const int first = relation > 0 ? REQUEST : relation < 0 ? SLAY : ALMS;
    for (int i = 0; i < ActionButtons.size(); ++i)
        SceneObject::SetActive(ActionButtons[i], i == first || i == first + 1);
    if (DeployManager::IsAutoTest())
        AsyncManager::AddDelayedAction(
            0.3, ControllerMainv3::Instance()->WhileHere([this] { OnClickAction(N::Dice(0, 4)); }));
}

int ControllerMainMeetingChara::RelationWithThisCorpse() const
{
    const m_union *own = Chara().ThisUnion();
    if (!own || !TargetUnion || own->Order == 0) return 0;
    if (own->ID == TargetUnion->ID) return 1;
    return TargetUnion->Order != 0 ? -1 : 0;
}

void ControllerMainMeetingChara::OnClickAction(int action)
{
    ClosingStep("DGN-CFM-001", [=, this] {
        if (action == ALMS) DoActionAlms();
        else if (action == SLAY || action == STEAL) DoActionSlain(action == STEAL);
        else DoActionRequest();
    });
}

// ---- what comes of it

void ControllerMainMeetingChara::DoActionRequest()
{
    Chara().RemoveRecentEvent();
    const ExMasterData *quest = MasterQuery::GetRandomSubQuest(&Chara().SubMissions);
    if (quest) Chara().AddSubMissions(quest);
    const QString line = quest ? L::CL(L::S("WD-SubQuest") + " " + quest->GetMissionDesc(), "0F0") : "";
    UserData::SaveData();
    ControllerMainv3::Instance()->BehindFade([line] {
        ControllerMainv3::Instance()->OnDoneRoomEvent();
        ControllerMain::KeptDialogs.append(L::F("{0}\n{1}", L::S("DC-Receive-Request"), line));
    });
}

static StoredRoomData::RoomEvent GiftOfItem(const StoredBattlerData &giver)
{
    const int slot = N::Dice(0, int(giver.Equips.size()));
    const auto item = giver.Equips[slot];
    item->ThisPos = slot;
    if (item->IsLegend && !item->ParentID.isEmpty()) {
        UserData::AddNewLegendary(item->ParentID);
        UserData::AddAdventureLog({"LEGENDARY", item->ParentID});
    }
    const auto event =
        StoredRoomEventData::CreateInstance(Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_PICK_OTHER_EQUIP);
    event->SetItem(slot, item, giver.JobID);
    return event;
}

static StoredRoomData::RoomEvent GiftOfSkill(const StoredBattlerData &giver)
{
    const QString skill = MasterQuery::GetRandomPick(giver.Skills)->SkillID;
    const auto event =
        StoredRoomEventData::CreateInstance(Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_CHANGE_SKILL, {}, skill);
    event->PickingPos = 0;
    return event;
}

void ControllerMainMeetingChara::QueueGift(const StoredBattlerData &giver, bool prefersSkill)
{
    const bool givesSkill = !giver.Skills.isEmpty() && (prefersSkill || giver.Equips.isEmpty());
    if (givesSkill) Chara().CurrentRoom->AddEvent(GiftOfSkill(giver));
    else if (!giver.Equips.isEmpty()) Chara().CurrentRoom->AddEvent(GiftOfItem(giver));
}

void ControllerMainMeetingChara::DoActionAlms()
{
    Chara().RemoveRecentEvent();
    QueueGift(*Target, N::Dice() <= 34);
    UserData::SaveData();
    ControllerMain::EndEventBehindFade();
}

void ControllerMainMeetingChara::DoActionSlain(bool steal)
{
    if (steal) Target->GainFreeKeys("StealPlayer");
    ControllerMain::TurnIntoEnemy(Target);
    ControllerMain::TurnInto(Run::ROOM_TYPE_BATTLE);
    UserData::SaveData();
}
