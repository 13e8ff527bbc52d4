/*
 * Makes a row for each job the player has, in the order of the job table; a row carries just the
 * ID and looks up its own figures.
 */
#include "CharaAnalyticsListManager.h"
#include "GridCharaAnalyticsRow.h"
#include "Masters.h"
#include "UserData.h"

void CharaAnalyticsListManager::SetList()
{
    RowList<RowDataJob> rows;
    for (const ExMasterData *job : Masters::GetAll("job")) {
        if (!UserData::HasJob(job->ID)) continue;
        rows.append(std::make_shared<RowDataJob>());
        rows.last()->jobid = job->ID;
    }
    SetData(rows);
}
