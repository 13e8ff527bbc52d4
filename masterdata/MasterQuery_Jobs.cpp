/*
 * Picks jobs, job skins and the enemies that belong to jobs. Open, the active window together with
 * CondBody, is required throughout, and each question adds its own tags, parent or ownership.
 * Ownership is read from the player's save data, so those lists change as the player gains jobs
 * and skins.
 */
#include "DebugHelper.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "UserData.h"

using Row = ExMasterData;

static bool Open(const Row *row) { return row->IsActiveNow() && row->IsInCond("CondBody"); }

ExMasterData *MasterQuery::GetRandomJob()
{
    return Masters::GetOneByCond(
        "job", [](const Row *row) { return row->UseOther() && Open(row); }, true);
}

QString MasterQuery::GetRandomJobImage()
{
    const Row *job = Masters::GetOneByCond("job", Open, true);
    return job ? job->DispImage() : QString("");
}

MasterRows MasterQuery::GetSelectableJobs()
{
    return Masters::GetByCond("job", [](const Row *row) { return row->HasTag("Ranking") && Open(row); });
}

MasterRows MasterQuery::SelectableJobs()
{
    return Masters::GetByCond("job", [](const Row *row) {
        // An owned job stays selectable after its visible window has closed, but not when Open
        // fails.
        return row->HasTag("Ranking") && Open(row) && (row->IsVisible() || UserData::HasJob(row->ID));
    });
}

MasterRows MasterQuery::ActivatableJobSkins() { return Masters::GetByCond("jobskin", Open); }

MasterRows MasterQuery::GetSkinList(const ExMasterData *job)
{
    return Masters::GetByCond("jobskin", [&](const Row *row) {
        // All three are worked out up front because the debug line prints them even for rows that
        // are turned down.
        const bool active = row->IsActiveNow(), cond = row->IsInCond("CondBody"), owned = UserData::HasSkin(row);
        if (DebugHelper::CanUse)
            DebugHelper::L(QString("GetSkinList.%1 active=%2 cond=%3 parent=%4 hasskin=%5 price=%6")
                               .arg(row->ID)
                               .arg(active)
                               .arg(cond)
                               .arg(row->ParentID())
                               .arg(owned)
                               .arg(row->PriceAmount()));
        // A skin that isn't owned needs a price above 0 to be listed; an owned one is listed at
        // any price.
        return active && cond && row->ParentID() == job->ID && (owned || row->PriceAmount() > 0);
    });
}

static MasterRows JailJobs(int rarity)
{
    return Masters::GetByCond("job", [&](const Row *row) {
        // Any negative rarity means all, while 0 is compared like other values.
        return (rarity < 0 || row->Rarity() == rarity) && Open(row) && row->HasTag("jail") && row->HasTag("random");
    });
}

MasterRows MasterQuery::RandomJailJobList() { return JailJobs(-1); }
// An empty list gives null here, not an error.
ExMasterData *MasterQuery::RandomJailJob() { return GetRandomPick(RandomJailJobList()); }
ExMasterData *MasterQuery::RandomJailJob(int rarity) { return GetRandomPick(JailJobs(rarity)); }

ExMasterData *MasterQuery::GetJobOriginalEnemy(const ExMasterData *job)
{
    return Masters::GetOneByCond("enemy", [&](const Row *row) { return row->CaptureJob() == job->ID && Open(row); });
}
