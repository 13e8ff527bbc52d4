#pragma once
#include "StoredData.h"

// The player's entry in the ranking of clear rates.
struct StoredRankingUserData : StoredData {
    QString byname, avatar;
    int score = 0;  // the rate times 10,000
    RECORD

    static StoredRankingUserData GetNewInstance();
};
