#include "ConfirmManager.h"
#include "ControllerMain.h"
#include "ControllerMainv3.h"
#include "DUVManager.h"
#include "DeployManager.h"
#include "GlobalNotificationInstaller.h"
#include "InputTextConfirmManager.h"
#include "L.h"
#include "Links.h"
#include "LoadingManager.h"
#include "Masters.h"
#include "NotificationManager.h"
#include "OptionDialogManager.h"
#include "PlayedChara.h"
#include "Tell.h"
#include "ToastManager.h"
#include "UserData.h"
#include "WebHelper.h"
#include "WhileAlive.h"

// ---- opening and closing

void ControllerMain::OpenGlobalMenu()
{
    OpeningMenu = !CanOperate();
    if (!OpeningMenu) SceneObject::SetActive(GOMenu, true);
}

void ControllerMain::SwitchGlobalMenu() { SceneObject::IsActiveSelf(GOMenu) ? CloseGlobalMenu() : OpenGlobalMenu(); }
void ControllerMain::CloseGlobalMenu() { SceneObject::SetActive(GOMenu, false); }

void ControllerMain::OnPaused(bool paused)
{
    paused ? GlobalNotificationInstaller::GlobalNotification().SendCommonNotifications()
           : NotificationManager::ResetNotification();
}

// ---- small entries

void ControllerMain::OpenOption() { OptionDialogManager::OpenDialog(); }
void ControllerMain::OnClickBugReports() { TellText(L::S("DC-Alt-BugReportFromHeader")); }
void ControllerMain::OnClickAboutMissionEquip() { TellText(L::S("TEXT_HELP_MISSION_EQUIP")); }
void ControllerMain::OnClickAboutMissionSkill() { TellText(L::S("TEXT_HELP_MISSION_SKILL")); }

// ---- the adventurer: what it wears, what it carries along, what it can do

bool ControllerMain::IsBusyFighting() const
{
    return !CanOperate() && Battle && SceneObject::IsActive(Battle->Object());
}

void ControllerMain::OnClickMenuBtn()
{
    if (IsBusyFighting()) return;
    if (Rotater->CurrentIdx != PANEL_SPARE_1 && Rotater->CurrentIdx != PANEL_SPARE_2) return OpenCharaMenu();
    ControllerMainv3::Instance()->BehindFade([this] { OpenCurrentEvent(); });
}

void ControllerMain::OpenCharaMenu()
{
    if (IsBusyFighting()) return;
    CloseGlobalMenu();
    SceneObject::SetActive(GMOChara, true);
    for (int i = 0; i < std::min(EquipDetails.size(), Player().Equips.size()); ++i)
        if (const auto *detail = SceneObject::Get<EquipDetailManager>(EquipDetails[i]))
            const_cast<EquipDetailManager *>(detail)->SetData(*Player().Equips[i]);
    SceneObject::SetActive(GOPermaParam, false);
    MenuCharaVisual->SetBattler(Chara().CharaBattler);
    SetCharaInfoParamSet();
}

static StoredEquipData Blank(const Records<StoredStateData> &states)
{
    StoredEquipData list;
    list.States = states;
    return list;
}

void ControllerMain::SetCharaInfoParamSet()
{
    SceneObject::SetActive(GOPermaParam, param_phase != 0);
    static const char *const captions[] = {
        "WORD_EQUIP_PARAMETER", "WORD_PERMANENT_PARAMETER", "WORD_ALL_PARAMETER", "WORD_SPREAD_CURSE"};
    if (param_phase < 0 || param_phase >= int(std::size(captions))) return;
    LblBtnCharaParam->SetText(L::S(captions[param_phase]));
    if (param_phase == 1) PermaParamDetails->SetData(Blank(Player().SortedFoodParamList()));
    if (param_phase == 3) PermaParamDetails->SetCurseData(Chara().SpreadCurses);
    if (param_phase != 2) return;
    auto &states = Player().CurrentParamList;
    std::stable_sort(states.begin(), states.end(), [](const StateRecord &a, const StateRecord &b) {
        const auto order = [](const StateRecord &state) {
            return state->ThisEffect() ? state->ThisEffect()->Order() : 0;
        };
        return order(a) < order(b);
    });
    PermaParamDetails->SetData(Blank(states));
}

void ControllerMain::SwitchPermanentParam()
{
    if (++param_phase > (Chara().ExistsSpreadCurse() ? 3 : 2)) param_phase = 0;
    SetCharaInfoParamSet();
}

void ControllerMain::OnClickCloseCharaInfo()
{
    SceneObject::SetActive(GMOChara, false);
    SceneObject::SetActive(GMOSkill, false);
}

void ControllerMain::OpenSkillList()
{
    CloseGlobalMenu();
    SceneObject::SetActive(GMOSkill, true);
    MenuSkillList->SetListCommon(Player().Skills, [visual = SkillVisual](bool, RowDataBase *row) {
        if (visual) visual->SetData(static_cast<UsableSkillRowData *>(row)->Skill);
    });
    if (!Player().Skills.isEmpty()) SkillVisual->SetData(Player().Skills.first());
}

// ---- what its equipment does, one effect after another

void ControllerMain::OnClickParameterDetails()
{
    ViewingParameters.clear();
    for (const auto &item : Player().Equips)
        for (const auto &state : item->States)
            if (const ExMasterData *effect = state->ThisEffect(); effect && !ViewingParameters.contains(effect))
                ViewingParameters.append(effect);
    OpenParameterDetail();
}

void ControllerMain::OpenParameterDetail()
{
    if (ViewingParameters.isEmpty()) return;
    const ExMasterData *effect = ViewingParameters.takeFirst();
    const QString text = L::F("<color=#FB0>{0}</color>\n\n{1}", effect->DispName(), effect->DispDesc());
    const auto end = [] { ControllerMainv3::Instance()->LetRead(); };  // the hand may go on tapping
    if (ViewingParameters.isEmpty()) return TellText(text, WhileAlive(this, end));
    ConfirmManager::OpenDialog(text, L::S("WORD_BTN_NEXT_PARAMETER"), L::S("WORD_STOP"),
        WhileAlive(this, [this, end](bool next) { next ? OpenParameterDetail() : end(); }));
}

// ---- to the outside

void ControllerMain::OnClickShareResult()
{
    const QString end = Player().FreeKeys.Has(BATTLER_PETRIFY_DEAD) ? "_PETRIFY"
                      : Player().FreeKeys.Has(BATTLER_SLAIN_DEAD)   ? "_SLAIN"
                                                                    : "";
    const QString job = Chara().ThisJob() ? Chara().ThisJob()->DispName() : "", dungeon = CurrentDungeonNameForShare(),
                  link = Links::Shown(L::S("TEXT_SHARE_URL_FOR_WEB"));
    const QString name = Chara().ByName, key = "TEXT_SHARE_BODY_RESULT" + end;
    const auto &enemy = Chara().CurrentEnemyBattler;
    WebHelper::OpenTwitterTweet(
        enemy ? L::S(key, name, Chara().CurrentFloor, enemy->ByName, Chara().CurrentScore, job, dungeon, link)
              : L::S(key + "_BLANK", name, Chara().CurrentFloor, Chara().CurrentScore, job, dungeon, link));
}

static constexpr int SecondsBetweenReports = 60;

static void SendWandererReport(const QString &text)
{
    LoadingManager::OpenLoading("Sending report...");
    WebHelper::PublishReport([text] {
        WebHelper::SetReportValue("VsUserID", Chara().LastEncounterRoamerOpenKey);
        WebHelper::SendReportOnPlayer(text, [](bool sent) {
            LoadingManager::CloseLoading();
            UserData::SetRetakeTime("vs-report", SecondsBetweenReports);
            ToastManager::AddBody(L::S(sent ? "TEXT_ALERT_RANKING_REPORT_OK" : "TEXT_ALERT_RANKING_REPORT_NG"));
        });
    });
}

void ControllerMain::OnClickReportLastOppoenent()
{
    if (!UserData::CheckRetakeTime("vs-report", SecondsBetweenReports))
        return TellText(L::S("TEXT_ALERT_DATA_MOVE_DELAY"));
    if (!DeployManager::HasInternet() || !DUVManager::S()->IsReady())
        return DeployManager::OpenErrorDialog("MAN-RPT-001", L::S("TEXT_ERROR_BEGIN_SESSION"), {});
    if (Chara().LastEncounterRoamerOpenKey.isEmpty()) return TellText(L::S("DC-Err-CanNotReportLastRoam"));
    ConfirmManager::OpenDialog(L::S("TEXT_CONFIRM_RANKING_REPORT"), L::S("WORD_YES"), L::S("WORD_NO"), [](bool yes) {
        if (!yes) return;
        InputTextConfirmManager::OpenIPFDialog(
            L::S("TEXT_PLACEHOLDER_COMMENT"), L::S("WORD_DO_CONFIRM"), L::S("WORD_CANCEL"),
            [](bool ok, const QString &text) {
                if (ok && text.isEmpty()) ToastManager::AddBody(L::S("TEXT_PLACEHOLDER_COMMENT"));
                else if (ok) SendWandererReport(text);
            },
            "");
    });
}
