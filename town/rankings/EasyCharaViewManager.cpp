#include "EasyCharaViewManager.h"
#include "ConfirmManager.h"
#include "DeployManager.h"
#include "InputTextConfirmManager.h"
#include "LoadingManager.h"
#include "Masters.h"
#include "S.h"
#include "ServerStoredRankingData.h"
#include "Tell.h"
#include "TextureManager.h"
#include "ToastManager.h"
#include "UserData.h"
#include "WebHelper.h"
#include "WhileAlive.h"

static constexpr int MostSkills = 10, MostSkillLevel = 999;
static constexpr int SecondsBetweenReports = 60;

// Ready for use, and with nothing that this game doesn't know.
static Records<StoredUsingSkillData> KnownSkills(const Records<StoredUsingSkillData> &held)
{
    const MasterRows skills = Masters::GetAll("skill"), mods = Masters::GetAll("skillmod");
    Records<StoredUsingSkillData> known;
    for (const auto &skill : held.mid(0, MostSkills)) {
        if (!skill || !skills.contains(skill->ThisSkill())) continue;
        const auto shown = std::make_shared<StoredUsingSkillData>();
        shown->SkillID = skill->SkillID;
        if (mods.contains(skill->ThisSkillMod())) shown->SkillModID = skill->SkillModID;
        shown->SkillLevelPlus = std::clamp(skill->SkillLevelPlus, 0, MostSkillLevel);
        known.append(shown);
    }
    return known;
}

void EasyCharaViewManager::SetVisual(const std::shared_ptr<ServerStoredRankingData> &Corpse, const QString &okey)
{
    Reported = false;
    ReportID = okey;
    SceneObject::SetActive(GODialog, true);
    ThisCorpse = Corpse;
    LblName->SetText(S::F("{0}\n{1} Lv{2}", Corpse->DispName, Corpse->JobName(), Corpse->Level));
    LblBody->SetText(Corpse->Comment.isEmpty() ? "" : S::F("「{0}」", S::FilterWords(Corpse->Comment)));
    LblDead->SetText(Corpse->Slayer.isEmpty() ? "" : S::F("Dead by {0}", Corpse->Slayer));
    TextureManager::SetImage(ImgJob, Corpse->DispImage);
    Skills->SetListCommon(KnownSkills(Corpse->Skills), {});
}

void EasyCharaViewManager::OnClickReport()
{
    if (!UserData::CheckRetakeTime("report", SecondsBetweenReports)) return TellByKey("TEXT_ALERT_DATA_MOVE_DELAY");
    if (Reported) return ToastManager::AddBody(L::S("TEXT_ALERT_RANKING_REPORT_ALREADY"));
    if (!DeployManager::HasInternet())
        return DeployManager::OpenErrorDialog("TWN-RPT-001", L::S("TEXT_ERROR_BEGIN_SESSION"), {});
    ConfirmManager::OpenDialog(
        L::S("TEXT_CONFIRM_RANKING_REPORT"), L::S("WORD_YES"), L::S("WORD_NO"), WhileAlive(this, [this](bool yes) {
            if (yes) AskForReason();
        }));
}

void EasyCharaViewManager::AskForReason()
{
    const auto answered = WhileAlive(this, [this](bool ok, const QString &reason) {
        if (!ok) return;
        if (reason.isEmpty()) return ToastManager::AddBody(L::S("TEXT_PLACEHOLDER_COMMENT"));
        SendReport(reason);
    });
    InputTextConfirmManager::OpenIPFDialog(
        L::S("TEXT_PLACEHOLDER_COMMENT"), L::S("WORD_DO_CONFIRM"), L::S("WORD_CANCEL"), answered, "");
}

void EasyCharaViewManager::SendReport(const QString &reason)
{
    LoadingManager::OpenLoading("", true);
    WebHelper::PublishReport([reason, id = ReportID, view = QPointer(this)] {
        WebHelper::SetReportValue("ReportID", id);
        WebHelper::SendReportOnPlayer("[Ranking Report] " + reason, [view](bool sent) {
            LoadingManager::CloseLoading();
            if (!sent) return ToastManager::AddBody(L::S("TEXT_ALERT_RANKING_REPORT_NG"));
            UserData::SetRetakeTime("report", SecondsBetweenReports);
            if (view) view->Reported = true;
            ToastManager::AddBody(L::S("TEXT_ALERT_RANKING_REPORT_OK"));
        });
    });
}
