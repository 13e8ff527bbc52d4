#include "TownLeagueManager.h"
#include "BMQ.h"
#include "ControllerTown.h"
#include "ExMasterData.h"
#include "S.h"

void TownLeagueManager::OnEnable()
{
    LblName->SetBlank();
    LblSpan->SetBlank();
    ImgMain->SetBlank();
    const m_league *league = BMQ::CurrentLeague();
    if (!league) return;

    LblName->SetBody(BMS::DispName(league));
    if (const ExMasterData *span = BMS::ToExSpan(league->Enable)) {
        const DateTime from = span->ThisSpanFrom(), to = span->ThisSpanTo();
        LblSpan->SetBody(S::F("{0} {1}\n～\n{2} {3}", from.ToText("MM/dd"), from.ToText("HH:mm"), to.ToText("MM/dd"),
            to.ToText("HH:mm")));
    }
    ImgMain->SetBody(league->Image);
    BtnURL->URLLang = "URL-" + league->ID;
    BtnURL->URLTitleLang = "MasterName-" + league->ID;
}

void TownLeagueManager::OnClickOpenRanking() { ControllerTown::Instance()->OpenRankingLeague(); }
void TownLeagueManager::OnClickOpenRewards() { ControllerTown::Instance()->OnClickOpenShopLeague(); }
void TownLeagueManager::OnClickOpenMissions() { ControllerTown::Instance()->OnClickOpenMissionTag("League"); }
