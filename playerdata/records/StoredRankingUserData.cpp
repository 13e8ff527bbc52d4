/*
 * Takes a snapshot of the player's name, avatar and clear rate.
 */
#include "StoredRankingUserData.h"
#include "N.h"
#include "UserData.h"

DESCRIBE(StoredRankingUserData, FIELDS(byname, avatar, score))

StoredRankingUserData StoredRankingUserData::GetNewInstance()
{
    StoredRankingUserData entry;
    entry.byname = UserData::PossKey(UserData::KEY_USER_BY_NAME);
    entry.avatar = UserData::PossKey(UserData::KEY_AVATAR_JOB);
    // A rate of 0.4567 becomes 4567.
    entry.score = N::RoundToInt(UserData::GetClearRate() * 10000.0f);
    return entry;
}
