/*
 * Keeps play statistics in the profile's Analytics, as overall values, values per job and cleared
 * marks per job, and turns the marks into a clear rate. Writes go through Live() and reads through
 * Look(). The store is keyed by text, so the methods that take an enum pass it through NameOf
 * first. GetClearPoint counts the marks and GetClearRate sets such a count against the highest
 * possible one.
 */
#include "Masters.h"
#include "StoredUserData2.h"
#include "UserData.h"
#include <QMetaEnum>

// The enumerator's own name is the key, so after renaming one, values stored under the old name
// are no longer found. A number without an enumerator gives a null string.
QString UserData::NameOf(ANALYTICS_KEY key) { return QMetaEnum::fromType<ANALYTICS_KEY>().valueToKey(int(key)); }
QString UserData::NameOf(ANALYTICS_CLEAR key) { return QMetaEnum::fromType<ANALYTICS_CLEAR>().valueToKey(int(key)); }

void UserData::AnalyticsAddValue(const QString &target, double val) { Live().Analytics.AddValue(target, val); }
void UserData::AnalyticsSetValue(const QString &target, double val) { Live().Analytics.SetValue(target, val); }
double UserData::GetAnalyticsValue(ANALYTICS_KEY target) { return Look().Analytics.GetValue(NameOf(target)); }

void UserData::AnalyticsAddJobValue(const QString &jid, const QString &target, double val)
{
    Live().Analytics.AddJobValue(jid, target, val);
}
void UserData::AnalyticsSetJobValue(const QString &jid, ANALYTICS_KEY target, double val)
{
    Live().Analytics.SetJobValue(jid, NameOf(target), val);
}
double UserData::GetAnalyticsJobValue(const QString &jid, ANALYTICS_KEY target)
{
    return Look().Analytics.GetJobValue(jid, NameOf(target));
}
void UserData::AnalyticsSetJobCleared(const QString &jid, const QString &target)
{
    Live().Analytics.SetJobCleared(jid, target);
}
bool UserData::GetAnalyticsJobCleared(const QString &jid, const QString &target)
{
    return Look().Analytics.GetJobCleared(jid, target);
}

// ---- clear rate: each ranked job can have three marks for each counted dungeon

static MasterRows CountedDungeons()
{
    return Masters::GetByCond("dungeon",
        [](const ExMasterData *row) { return row->ListVisible() && row->IsActiveNow() && row->HasTag("ClearRate"); });
}

static MasterRows RankedJobs() { return Masters::GetAllWithTag("job", "Ranking"); }

float UserData::GetClearPoint()
{
    // Fetched once, or the filter would run again for each job.
    const MasterRows dungeons = CountedDungeons();
    float points = 0;
    for (const ExMasterData *job : RankedJobs())
        for (const ExMasterData *dungeon : dungeons)
            for (const char *mark : {"", "-Last", "-100F"})
                points += GetAnalyticsJobCleared(job->ID, dungeon->ID + mark);
    return points;
}

// With 2 jobs and 4 dungeons the most is 2 * 4 * 3 = 24, so 6 points give 0.25. The 3 must match
// the number of marks in GetClearPoint. Without jobs or dungeons the rate is 0 instead of a
// division by zero.
float UserData::GetClearRate(float points)
{
    const float most = float(CountedDungeons().size() * RankedJobs().size() * 3);
    DebugHelper::L(QString("[_GetClearRate] %1/%2").arg(points).arg(most));
    return most > 0 ? points / most : 0;
}
