#pragma once
#include "PossItems.h"
#include "StringSet.h"

// What one adventurer did in its run: totals, maxima and marks by key.
struct StoredCharaStatisticData {
    PossItems Values;
    StringSet Keys;
    RECORD
};
