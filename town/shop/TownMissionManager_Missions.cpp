/*
 * Picks missions from the master table by tag, parent, season or record and shows them in the list
 * dialog. Lists for the player go through OpenForPlayer, which works out the total for the footer;
 * the running adventurer's requests go straight to OpenExMissionList with a total of their own.
 * That method turns the missions into dialog rows and opens them. SetListForDaily alone also
 * changes the panel; the others are static and need no instance.
 */
#include "ExDD2.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "RowExDD2.h"
#include "Run.h"
#include "StoredCharaData.h"
#include "StoredUserData2.h"
#include "Tell.h"
#include "TownMissionManager.h"
#include "UserData.h"

static const StoredTriggeredMasterData &OfPlayer() { return UserData::ThisData()->Missions; }

// The missions of a record that the player can see now.
static MasterRows Tracked(const StoredTriggeredMasterData &record, const Masters::Condition &belongs = {})
{
    // The test for an empty condition must come before the call, since calling an empty
    // std::function throws. Without a condition, each tracked mission that is active and viewable
    // passes.
    return Masters::GetByCond("mission", [&](const ExMasterData *row) {
        return record.Values.contains(row->ID) && (!belongs || belongs(row)) && row->IsActiveNow() && row->IsViewCond();
    });
}

// Some lists show missions that the profile doesn't track yet; they count towards the total too. Those that past
// leagues have left undone don't.
static void OpenForPlayer(const MasterRows &missions)
{
    const auto &tracked = OfPlayer().Values;
    const MasterRows underWay = Masters::GetByCond(
        "mission", [&](const ExMasterData *row) { return tracked.contains(row->ID) && row->IsActiveNow(); });
    // With 12 tracked missions active and a list of 5, 2 of them untracked, the total is 12 + 2 =
    // 14 and the footer gets 5 and 14.
    const auto others = std::ranges::count_if(missions, [&](const auto *row) { return !tracked.contains(row->ID); });
    TownMissionManager::OpenExMissionList(missions, int(underWay.size() + others), false);
}

void TownMissionManager::SetListForDailyAll() { OpenForPlayer(MasterQuery::AvailableWholeMissionList()); }

void TownMissionManager::SetListForSeason()
{
    // Between seasons there is no tag to look for, so no dialog opens.
    if (const ExMasterData *season = MasterQuery::CurrentSeasonEvent()) SetListWithTag(season->ID);
}

void TownMissionManager::SetListWithTag(const QString &tag)
{
    OpenForPlayer(Tracked(OfPlayer(), [&](const ExMasterData *row) { return row->HasTag(tag); }));
}

void TownMissionManager::SetListForTotalRewardList()
{
    const ExMasterData *season = MasterQuery::CurrentSeasonEvent();
    if (!season) return;
    // A tracked mission is listed even if its view condition fails; an untracked one must meet it.
    // Finished ones are left out either way.
    OpenForPlayer(Masters::GetByCond("mission", [tag = "Sum:" + season->ID](const ExMasterData *row) {
        return row->HasTag(tag) && (OfPlayer().Values.contains(row->ID) || row->IsViewCond())
            && !OfPlayer().Finished.contains(row->ID) && row->IsActiveNow();
    }));
}

void TownMissionManager::SetListForCharaSubMissions()
{
    if (!Run::CurrentChara) return;
    const StoredTriggeredMasterData &requests = Run::CurrentChara->SubMissions;
    // The total counts every stored request, also those that Tracked drops as inactive or not
    // viewable, so it can exceed the number of rows.
    OpenExMissionList(Tracked(requests), int(requests.Values.size()), true);
}

void TownMissionManager::SetListForDaily()
{
    Begin(L::S("LB-Shop-MainMissions"), false, true);
    SetData({});
    OpenForPlayer(Tracked(OfPlayer(), [](const ExMasterData *row) { return row->ParentID() == "Main"; }));
}

void TownMissionManager::OpenExMissionList(const MasterRows &missions, int total, bool sublist)
{
    static const MasterColumn condition("CondBody");
    ExDD2 *dialog = ExDD2::Start();
    if (!dialog) return;
    const QString needsPass = L::Z(L::CL(L::S("WD-AvailableWithSeasonPass").replace(' ', '\n'), "F00"), 14);
    ExDD2::Records rows;
    for (const ExMasterData *mission : missions) {
        const bool ofPass = mission->HasTag("Season") && mission->HasTag("Special");  // others no pass would open
        const auto row = std::make_shared<RowDataExDD2>();
        row->idx = int(rows.size());
        row->OpenKey = mission->ID;
        row->FilterText = mission->GetMissionListFilterBody();
        row->DispName = mission->GetMissionListBody();
        // The notice about the pass takes the place of the tag icons only if the mission has both
        // tags and its condition isn't met.
        row->DispBody = ofPass && !mission->IsInCond(condition) ? needsPass : mission->GetMissionTagIcons(sublist);
        row->DispIconImage1 = mission->NewRewardIconImage();
        row->BodyBeside = true;
        rows.append(row);
    }
    dialog->SetTitle(L::S(sublist ? "LB-Run-Requests" : "LB-Run-Missions"))
        ->SetList(rows)
        ->SetUseFilter(true)
        ->SetFooterFunc([count = int(rows.size()), total] { return L::S("LB-Missions-Count", count, total); })
        ->SetOnClickRecord(
            [](RowExDD2 *row) { TellText(Masters::GetByID(row->ThisData->OpenKey)->GetMissionHelpDetail()); })
        ->SetSortHistory("Missions")
        ->Open();
}
