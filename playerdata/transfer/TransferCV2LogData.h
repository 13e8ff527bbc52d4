#pragma once
#include "StoredData.h"

// What went to the sequel. Both games' services keep it, and so does the save.
struct TransferCV2LogData {
    double Gain = 0, PaidBef = 0, Used = 0;
    double MoveRemain = 0;  // what was moved
    QString PlatformID, MovedAt;
    RECORD
};
