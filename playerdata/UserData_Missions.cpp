/*
 * Deals missions into the player's save, raises their counters and pays out those that are
 * reached. The add and reset methods pick open rows of the mission table; a reset forgets the old
 * ones before it deals new ones. Counter changes go through Trigger, which writes to the profile
 * and to the adventurer under way and then calls AfterMissionValuesChanged. There the IDs waiting
 * in Dealing become gifts.
 */
#include "ConditionEnableer.h"
#include "DeployManager.h"
#include "GiftData.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "Run.h"
#include "ServerTimeManager.h"
#include "StoredUserData2.h"
#include "TextFormat.h"
#include "UserData.h"

using Row = ExMasterData;
using Missions = StoredTriggeredMasterData;

// ---- starting missions

static MasterRows OpenMissions(const Masters::Condition &kind, bool shuffle = false)
{
    return Masters::GetByCond(
        "mission", [&](const Row *row) { return kind(row) && row->IsActiveNow() && row->IsInCond("CondBody"); },
        shuffle);
}

void UserData::AddMainMissions()
{
    Missions &missions = Live().Missions;
    for (const Row *mission : OpenMissions([](const Row *row) { return row->ParentID() == "Main"; }))
        missions.AddNew(mission);

    const Row *season = MasterQuery::CurrentSeasonEvent();
    if (!season) return;
    // Season missions hang under Weekly and carry two tags, so those of another season don't
    // match. Having that parent, they are also forgotten by ResetWeeklyMissions.
    const auto isSeasons = [&](const Row *row) {
        return row->ParentID() == "Weekly" && row->HasTag("Season") && row->HasTag(season->ID);
    };
    for (const Row *mission : OpenMissions(isSeasons)) missions.AddNew(mission);
}

// One mission of each rarity, from 1 up to the first that has none.
static void DealOut(Missions &missions, const QString &parentID)
{
    for (int slot = 1;; ++slot) {
        const MasterRows drawn =
            OpenMissions([&](const Row *row) { return row->ParentID() == parentID && row->Rarity() == slot; }, true);
        // With open missions of rarity 1, 2 and 4, slot 3 comes up empty and ends the dealing, so
        // the one of rarity 4 isn't dealt. The shuffle above makes first() a new draw each time.
        if (drawn.isEmpty()) return;
        missions.AddNew(drawn.first());
    }
}

// Finished ones whose reward is still to be paid stay.
static void Forget(Missions &missions, const Masters::Condition &kind)
{
    // Asks the table without the open test, so missions that have expired since they were dealt go
    // too. Dealing isn't touched, and that keeps an unpaid reward alive.
    for (const Row *mission : Masters::GetByCond("mission", kind)) {
        missions.Values.erase(mission->ID);
        missions.Finished.removeAll(mission->ID);
    }
}

void UserData::ResetDailyMissions()
{
    Missions &missions = Live().Missions;
    // Naming the two exceptions instead of the daily kind also clears missions of past seasons,
    // whose parent is a season's ID.
    Forget(missions, [](const Row *row) { return row->ParentID() != "Main" && row->ParentID() != "Weekly"; });
    DealOut(missions, "Daily");
    if (const Row *season = MasterQuery::CurrentSeasonEvent()) DealOut(missions, season->ID);
    MakeBlankCorpseMarketList();
}

void UserData::ResetWeeklyMissions()
{
    const auto from = ServerTimeManager::TryParse(DeployManager::Values.WeeklyUpdateTimeFrom);
    if (ServerTimeManager::Now() <= from.value_or(DateTime())) return;
    Missions &missions = Live().Missions;
    Forget(missions, [](const Row *row) { return row->ParentID() == "Weekly"; });
    DealOut(missions, "Weekly");
    MakeBlankTradeinCorpseList();
}

// ---- progress: the profile's missions and those of the adventurer on its way, also under the score version of its run

static void Trigger(
    Missions &profile, const QString &trigger, void (Missions::*change)(const QString &, double), double value)
{
    (profile.*change)(trigger, value);
    // With an adventurer under way, trigger T and score version V, four counters change: T and T-V
    // in the profile, and the same two in SubMissions. Otherwise it is just T in the profile.
    if (const auto chara = Run::CurrentChara) {
        const QString versioned = trigger + "-" + chara->ThisScoreVersion;
        (profile.*change)(versioned, value);
        (chara->SubMissions.*change)(trigger, value);
        (chara->SubMissions.*change)(versioned, value);
    }
    UserData::AfterMissionValuesChanged();
}

void UserData::AddMissionsValue(const QString &trigger, double value)
{
    Trigger(Live().Missions, trigger, &Missions::AddTriggered, value);
    OnHeaderChange.Invoke();
    ConditionEnableer::SetVisualAll();
}

void UserData::SetMissionsValue(const QString &trigger, double value)
{
    Trigger(Live().Missions, trigger, &Missions::SetTriggered, value);
}

void UserData::AddMissionsTriggerData(const QString &trigger, double value, StoredTriggeredMasterData &list)
{
    list.AddTriggered(trigger, value);
}
void UserData::SetMissionsTriggerData(const QString &trigger, double value, StoredTriggeredMasterData &list)
{
    list.SetTriggered(trigger, value);
}

static MasterRows Reached(const Missions &missions)
{
    // The rows are collected first, so callers may change Dealing while they go through the
    // result. IDs without a row are passed over.
    MasterRows rows;
    for (const QString &id : missions.Dealing)
        if (Row *mission = Masters::GetByID(id)) rows.append(mission);
    return rows;
}

static void Reward(const Row *mission)
{
    const QString &row = mission->RewardMasterID();
    auto gift = std::make_shared<GiftData>();
    gift->openkey = mission->ID;
    gift->category = mission->RewardType();
    gift->content = row.isEmpty() ? TextFormat::Number(mission->RewardAmount()) : row;
    gift->memo = mission->GetMissionDesc();
    UserData::AddGiftIntoBox(gift);
}

void UserData::AfterMissionValuesChanged()
{
    StoredUserData2 &profile = Live();
    for (const Row *mission : Reached(profile.Missions)) {
        Reward(mission);
        profile.Missions.AfterDeal(mission, false);
    }

    if (!Run::CurrentChara) return;
    for (const Row *mission : Reached(Run::CurrentChara->SubMissions)) {
        Reward(mission);
        Run::CurrentChara->SubMissions.AfterDeal(mission, true);
        // A repeatable mission ends here. A one-time mission is marked finished in the profile and
        // closed for the whole roster, or a second adventurer could be paid for it again.
        if (mission->Repeatable()) continue;
        profile.Missions.Finished.append(mission->ID);
        for (const auto &chara : profile.Charas) chara->SubMissions.AfterDeal(mission, true);
    }
}

bool UserData::HasMissionForMaster(const QString &mid)
{
    return std::ranges::any_of(Look().Missions.Values, [&](const auto &progress) {
        const Row *mission = Masters::GetByID(progress.first);
        return mission && mission->MissionMasterID() == mid && mission->IsActiveNow();
    });
}
