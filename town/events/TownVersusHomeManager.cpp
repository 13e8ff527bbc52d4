#include "TownVersusHomeManager.h"
#include "ControllerTown.h"
#include "DeployManager.h"
#include "LoadingManager.h"
#include "Tell.h"
#include "WebHelper.h"

static void OfferPage(const char *question, const char *address)
{
    AskFirst(L::S(question), L::S("WORD_OPEN_URL"), [address] { WebHelper::OpenURL(L::S(address)); });
}

void TownVersusHomeManager::OnClickPrepareBattle() { ControllerTown::Instance()->OpenVersus(); }

void TownVersusHomeManager::OnClickOpenRanking()
{
    if (DeployManager::HasInternet()) return ControllerTown::OnOpeningVersusRanking();
    LoadingManager::CloseLoading();
    TellByKey("TEXT_ALERT_OFFLINE_RANKING");
}

void TownVersusHomeManager::OnClickHelpForVersus() { OfferPage("TEXT_CONFIRM_OPEN_VERSUS_HELP", "URL_ABOUT_VERSUS"); }
void TownVersusHomeManager::OnClickHelpForRewards()
{
    OfferPage("TEXT_CONFIRM_OPEN_VERSUS_REWARDS", "URL_ABOUT_VERSUS_REWARDS");
}
void TownVersusHomeManager::OnClickCloseWindow() { ControllerTown::Instance()->OpenMenu(); }
