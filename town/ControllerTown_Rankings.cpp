#include "BMQ.h"
#include "ConfirmManager.h"
#include "ControllerTown.h"
#include "DeployManager.h"
#include "ExMasterData.h"
#include "L.h"
#include "LoadingManager.h"
#include "MasterQuery.h"
#include "RankingManager.h"
#include "ToastManager.h"
#include "TownSeasonScreen.h"
#include "UserData.h"
#include "WebHelper.h"

static void Refuse(const QString &why)
{
    LoadingManager::CloseLoading();
    ToastManager::AddBody(why);
}

// ---- rankings

void ControllerTown::FadeToRanking(const std::function<void(RankingManager &)> &open)
{
    if (!DeployManager::CanOpenRanking() && !DeployManager::IsDebugMode())
        return Refuse(L::S("TEXT_ALERT_RANKING_OUT_OF_SPAN", DeployManager::RankingOpenTime()));
    FadeTo(RANKINGS, [this, open] { open(*OnPanel<RankingManager>(RANKINGS)); });
}

void ControllerTown::OnClickOpenRanking()
{
    if (!DeployManager::HasInternet()) return Refuse(L::S("TEXT_ALERT_OFFLINE_RANKING"));
    FadeToRanking([](RankingManager &screen) {
        screen.OpenRanking();
        if (UserData::CheckStrKeyYet("AbtRanking")) ToastManager::AddBody(L::S("TEXT_ALERT_RANKING_RULE"));
    });
}

void ControllerTown::OpenRankingLeague()
{
    if (!DeployManager::HasInternet()) return Refuse(L::S("TEXT_ALERT_OFFLINE_RANKING"));
    FadeToRanking(&RankingManager::OnOpeningCurrentleague);
}

void ControllerTown::OpenRanking() { OnPanel<RankingManager>(RANKINGS)->OpenRanking(); }
void ControllerTown::OnClickOpenTotalRankingSeason() { FadeToRanking(&RankingManager::OnOpeningCurrentSeason); }

void ControllerTown::OnOpeningVersusRanking()
{
    if (ControllerTown *town = Instance()) town->FadeToRanking(&RankingManager::OnOpeningVersusRanking);
}

// ---- season, league and versus

void ControllerTown::OnClickSeasonEvent()
{
    const ExMasterData *season = MasterQuery::CurrentSeasonEvent();
    if (!season) return ToastManager::AddBody(L::S("TEXT_ALERT_NO_SEASON"));
    FadeTo(SEASON, [this, season] { OnPanel<TownSeasonScreen>(SEASON)->ShowBanner(season->BannerPrefab()); });
}

void ControllerTown::OnClickOpenSeasonEventDetail()
{
    if (const ExMasterData *season = MasterQuery::CurrentSeasonEvent()) WebHelper::OpenURL(season->DescURL());
}

void ControllerTown::OnClickLeague()
{
    if (!BMQ::LeagueIsGoing()) return ToastManager::AddBody(L::S("TEXT_ALERT_NO_LEAGUE"));
    FadeTo(LEAGUE);
}

static bool AdmitsToVersus()
{
    if (!DeployManager::Values.VersusEnable) {
        ConfirmManager::OpenDialog(
            L::S("TEXT_ALERT_DISABLE_VERSUS"), L::S("WORD_OPEN_URL"), L::S("WORD_CLOSE"), [](bool open) {
                if (open) WebHelper::OpenURL(DeployManager::Values.URLVersusDisableAbout);
            });
        return false;
    }
    if (!DeployManager::HasInternet()) ToastManager::AddBody(L::S("TEXT_ALERT_OFFLINE_VERSUS"));
    return DeployManager::HasInternet();
}

void ControllerTown::OpenVersus()
{
    if (AdmitsToVersus()) FadeTo(VERSUS);
}

void ControllerTown::OpenVersusHome()
{
    if (AdmitsToVersus()) FadeTo(VERSUS_HOME);
}
