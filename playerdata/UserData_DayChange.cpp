/*
 * Renews the daily and the weekly state when CheckRetakeTime allows it, storing the next change
 * time before anything is reset; only the daily part saves at once, and the result is true either
 * way.
 */
#include "ServerTimeManager.h"
#include "StoredUserData2.h"
#include "UserData.h"

bool UserData::CheckDayChanged()
{
    const DateTime today = ServerTimeManager::ThisDayPastChangeTime2();
    if (CheckRetakeTime("ResetDaily", 86'400)) {
        SetRetakeTimeConst("ResetDaily", ServerTimeManager::ThisDayIncomingChangeTime2(today).ToUnix());
        ClearBargainList(true);
        ResetDailyMissions();
        Live().DevLabPartsStock.clear();
        SaveDataImmediately();
    }
    if (CheckRetakeTime("ResetWeekly")) {
        SetRetakeTimeConst("ResetWeekly", ServerTimeManager::GetWeekStartDay(today).AddDays(7).ToUnix());
        ResetWeeklyMissions();
    }
    return true;
}
