#include "RoomProgressManager.h"
#include "AsyncManager.h"
#include "ControllerMain.h"
#include "GOHelper.h"
#include "MasterQuery.h"
#include "PlayedChara.h"
#include "S.h"
#include "Tell.h"
#include "TextureManager.h"
#include "ToastManager.h"
#include "UserData.h"
#include "WhileAlive.h"
#include "N.h"

static const ExMasterData *Theme()
{
    return Chara().CurrentFloorTheme ? Chara().CurrentFloorTheme->ThisMaster() : nullptr;
}

static QString AboutTheme() { return Theme()->DispDesc() + "\n" + L::S("DC2-" + Theme()->ID); }

// ---- the panel

void RoomProgressManager::SetRooms()
{
    SetBGImage();
    ShowRooms();
    PlayerVisual->SetBattler(Chara().CharaBattler);
    SceneObject::SetActive(GONewFloor, false);
    if (Chara().AfterProgress) TellNewFloor();
    ShowCampItem();
    ShowCooldowns();
}

void RoomProgressManager::ShowRooms()
{
    if (Chara().ProgressRooms.size() <= 5) Chara().LayOutRoomsAhead();
    for (int i = 0; i < GridRooms.size(); ++i) {
        const auto room = i == 0 ? Chara().CurrentRoom : Chara().ProgressRooms.value(i - 1);
        if (!room) break;
        const auto row = std::make_shared<RoomRowData>();
        row->ThisRoom = room;
        row->index = i;
        Card(i)->SetData(row);
    }
    ShowMarks();
}

void RoomProgressManager::ShowCooldowns()
{
    RowList<UsableSkillRowData> skills;
    for (const auto &skill : Player().Skills) {
        skills.append(std::make_shared<UsableSkillRowData>());
        skills.last()->Skill = skill;
        skills.last()->OnTapEvent = [this](bool, RowDataBase *) { GridSkillCDs->OnClickAbout(); };  // why it isn't used
    }
    GridSkillCDs->SetData(skills);
}

void RoomProgressManager::SetBGImage()
{
    const QString picture = Chara().ThisDungeon()->ArmorIcon();
    TextureManager::SetImage(ImgBG, picture + (ControllerMain::UsesDarkDungeon() ? "ex" : ""));
}

void RoomProgressManager::ShowMarks()
{
    if (RoomColorIcon) {
        SceneObject::SetActive(RoomColorIcon, RoomRowData::CanSeeColor());
        RoomColorIcon->SetColor(MasterQuery::GetRoomPointColor(Chara().CurrentRoom->RoomColor));
    }
    if (FloorThemeIcon) {
        SceneObject::SetActive(FloorThemeIcon, Theme());
        if (Theme()) FloorThemeIcon->SetColor(S::ToColor("#" + Theme()->EffectTextColor()));
    }
    const MasterRows states = Chara().CurrentRoom->ThisRoomStateList();
    for (int i = 0; i < ThisRoomState.size(); ++i) {
        SceneObject::SetActive(ThisRoomState[i]->Object(), false);
        if (i < states.size()) ThisRoomState[i]->SetRoomState(states[i]);
    }
}

// ---- a new floor

void RoomProgressManager::TellNewFloor()
{
    const int floor = Chara().CurrentFloor;
    if ((floor % 25 == 0 && floor % 50 != 0) || floor % 100 == 0) BattleScreen::PlaySE("audio.heart");
    Chara().AfterProgress = false;
    LblNewFloor->SetText(Run::DungeonNameForShare(Chara().ThisDungeonTypes) + QString::number(floor) + "F");
    SceneObject::SetActive(GONewFloor, true);
    AsyncManager::AddDelayedAction(3, [banner = GONewFloor] { SceneObject::SetActive(banner, false); });

    StringSet &notices = ControllerMain::KeptDialogs;  // shown at once, one would take the place of the other
    if (Theme()) notices.append(AboutTheme());
    if (floor == 101) {
        notices.append(L::S("TEXT_ALERT_NO_SCORE_DOUBLE_REWARDS"));
    } else if (floor == 51) {
        notices.append(L::S("TEXT_ALERT_SCORE_FATIGUE"));
    } else if (Player().HasParam("Scout") && UserData::GetFreeValue("RoomTutorial-Scout") <= 0) {
        UserData::SetFreeValue("RoomTutorial-Scout", 1);
        notices.append(L::S("TEXT_ALERT_ABOUT_COLOR_ROOMS"));
    }
}

// ---- marks that explain themselves

void RoomProgressManager::OnClickRoomColor()
{
    const int color = Chara().CurrentRoom->RoomColor;
    if (color > 0) ToastManager::AddBody(L::S("TEXT_BODY_ROOM_COLOR_DESC_" + QString::number(color)));
}

void RoomProgressManager::OnClickFloorTheme()
{
    if (Theme()) TellText(AboutTheme());
}

// ---- the camp item, for use between rooms

void RoomProgressManager::ShowCampItem()
{
    GOHelper::DespawnAllChildren(TFCampItem);
    if (!Chara().CampItem) return;
    QQuickItem *object = GOHelper::AddLoadedUI(SkillPrefab, TFCampItem);
    const QPointer row = SceneObject::Get<GridUsableSkillRow>(object);
    const auto data = std::make_shared<UsableSkillRowData>();
    data->Skill = Chara().CampItem;
    data->OnTapEvent = [this, row](bool, RowDataBase *) { UseCampItem(row); };
    row->SetData(data);
}

// Why it would be wasted now; empty when it wouldn't.
static QString WhyUseless(const ExMasterData &item)
{
    const auto hindered = [](const char *by) { return L::S("DC-CampItem-Hindered", L::S(by)); };
    if (item.ContainSkillActionType("GainConsume")) {
        if (Player().HasP("Earned")) return hindered("MasterName-EF000064");
        const auto held = Player().Skills.size();
        if (held >= Run::BATTLER_SKILL_NUM_MAX) return L::S("DC-CampItem-NoRoom", held);
    }
    if (item.ContainSkillActionType("AddConsumeNum")) {
        if (Player().HasCurse("FSP00050")) return hindered("MasterName-FSP00050");
        if (!Player().RandomConsumableSkill()) return L::S("DC-CampItem-NoConsumable");
    }
    return "";
}

void RoomProgressManager::UseCampItem(const QPointer<GridUsableSkillRow> &row)
{
    const auto item = Chara().CampItem;
    if (!item->CanUse()) return TellByKey("TEXT_CANT_USE_CAMP_ITEM");
    const ExMasterData *skill = item->ThisSkill();
    if (const QString reason = WhyUseless(*skill); !reason.isEmpty()) return TellText(reason);
    AskFirst(L::S("TEXT_CONFIRM_USE_CAMP_ITEM", skill->DispName(), skill->SkillDetailTextWithCooldown()),
        L::S("WORD_USE"), WhileAlive(this, [=, this] {
            if (!item->CanUse()) return;
            UserData::AddMissionsValue("UseCampItem-" + skill->ID, Run::GainAchiveCount);
            Player().LastMod = {};
            const auto showEffects = WhileAlive(this, [this](double) {
                if (!SceneObject::IsActive(Object())) return;  // the adventurer has gone on
                ShowRooms();
                ShowCooldowns();
            });
            Player().DoSkillEffect(BattlerSkillNodeLogicDataEx::Convert(skill->SkillDetailByJson()), true, showEffects);
            item->SetCooldown();
            if (Player().HasP("Survival") && N::Dice() < Player().PPowByLv("Survival", 0)) item->LastCooldown = 0;
            if (row) row->ResetData();
            UserData::SaveData();
        }));
}
