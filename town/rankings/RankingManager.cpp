#include "RankingManager.h"
#include "BMQ.h"
#include "DeployManager.h"
#include "ExDD2.h"
#include "GamesPlatform.h"
#include "LoadingManager.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "RowExDD2.h"
#include "Run.h"
#include "S.h"
#include "ServerTimeManager.h"
#include "Tell.h"
#include "UserData.h"

static constexpr auto Versus = "Versus.Result", Recent = "Recent", ClearRate = "ClearRate";
static constexpr int DaysAfterSeason = 14;

static QString KeyOf(const ExMasterData *season) { return "Season." + season->ID; }
static QString KeyOf(const m_league *league) { return "league." + league->ParamKey; }

void RankingManager::OpenRanking()
{
    if (!DeployManager::HasInternet()) {
        LoadingManager::CloseLoading();
        return TellByKey("TEXT_ALERT_OFFLINE_RANKING");
    }
    OnSelectCategory("", "");
    SceneObject::SetActive(BtnPlatform, UserData::IsEnablePlatformLogin() && GamesPlatform::IsAuthenticated());
    LblRange->SetText(L::S("WD-NM-AllUsers"));
}

void RankingManager::OnOpeningVersusRanking() { OnSelectCategory(Versus, L::S("WORD_TOTAL_RANKING")); }

void RankingManager::OnOpeningCurrentSeason()
{
    if (const ExMasterData *season = MasterQuery::CurrentSeasonEvent())
        OnSelectCategory(KeyOf(season), season->DispName());
}

void RankingManager::OnOpeningCurrentleague()
{
    if (const m_league *league = BMQ::CurrentSeasonLeague()) OnSelectCategory(KeyOf(league), BMS::DispName(league));
}

void RankingManager::OnSelectCategory(const QString &openKey, const QString &title)
{
    SceneObject::SetActive(GOCategoryList, false);
    SelectedListKey = openKey;
    LblName->SetText(title);
    OnChangeDDRankingJob();
}

void RankingManager::OnClickOpenPlatform() { UserData::OpenPlatformLeaderboard(); }

void RankingManager::OnChangeDDRankingJob()
{
    const DeployVariables &deploy = DeployManager::Values;
    if (SelectedListKey == Recent) return RankList->SetListForRecentDead();
    if (SelectedListKey == ClearRate) return RankList->SetListForClearRate(deploy.ClearRateScoreKey);
    if (SelectedListKey == Versus) return RankList->SetListForRanking(deploy.VersusScoreKey + ".Result");
    if (!SelectedListKey.isEmpty()) return RankList->SetListForRanking(Run::JobRankingKey(SelectedListKey));
    LblName->SetText("");
    RankList->SetListForRanking(deploy.ScoreKey);
}

// ---- the categories

static bool HasRanking(const ExMasterData *season)
{
    if (!season->IsActiveNow() || season->HasTag("NoRank")) return false;
    const ExMasterData *span = season->VisibleSpan();
    const DateTime now = ServerTimeManager::Now();
    return !span || (span->ThisSpanTo() > now.AddDays(-DaysAfterSeason) && now > span->ThisSpanFrom());
}

static ExDD2::Records Categories()
{
    ExDD2::Records rows;
    const auto add = [&](const QString &key, const QString &name, const QString &image, const char *color = nullptr) {
        const auto row = std::make_shared<RowDataExDD2>();
        row->OpenKey = key;
        row->DispName = color ? L::CL(name, color) : name;
        row->FilterText = S::ForSortBody(name);
        row->DispImage = image;
        rows.append(row);
        return row;
    };
    add("", L::S("WORD_TOTAL_RANKING"), L::S("WORD_IMAGE_TOTAL_RANKING"));
    add(Versus, L::S("WORD_VERSUS"), L::S("WORD_IMAGE_REGISTER_VERSUS2"));
    add(Recent, L::S("WORD_RECENT_DEAD"), L::S("WORD_IMAGE_GRAVE"));
    add(ClearRate, L::S("WORD_CLEAR_RATE"), L::S("WORD_IMAGE_REGISTER_VERSUS"));
    add("jail", L::S("MasterName-EFL00062"), "")->DispIconImage1 = L::S("WORD_IMAGE_JAIL_MAX");
    if (const ExMasterData *dungeon = Masters::GetByID("DGCP0001"))
        add(dungeon->ID, dungeon->DispName(), "")->DispIconImage1 = dungeon->MiscIcon();
    for (const ExMasterData *season : Masters::GetByCond("season", HasRanking))
        add(KeyOf(season), L::S("WD-NM-SeasonDungeon", season->DispName()), season->DispImage(), "0FF");
    if (const m_league *league = BMQ::CurrentLeague())
        add(KeyOf(league), BMS::DispName(league), league->Image, "F0F")->FilterText =
            S::ForSortBody(L::S("WD-NM-SeasonLeague", BMS::DispName(league)));
    for (const ExMasterData *job : Masters::GetAllEnables("job"))
        if (job->HasTag("Ranking")) add(job->ID, job->DispName(), job->DispImage(), "FB0");
    for (const m_league *league : BMQ::ClosedLeagues())
        add("@" + league->ParamKey2, BMS::DispName(league), league->Image, "0FF");
    return rows;
}

void RankingManager::OnOpenSelectCategory()
{
    ExDD2::Start()
        ->SetTitle(L::S("LB-Ranking-Category"))
        ->SetList(Categories())
        ->SetUseFilter(true)
        ->SetOnClickRecord([screen = QPointer(this)](RowExDD2 *row) {
            if (screen) screen->OnSelectCategory(row->ThisData->OpenKey, row->ThisData->DispName);
            ExDD2::Instance()->OnClickClose();
        })
        ->Open();
}
