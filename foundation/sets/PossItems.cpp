/*
 * Counts the keys whose gains exceed their uses; used-up keys stay in the map but don't count.
 */
#include "PossItems.h"
#include <algorithm>

int PossItems::TypeCount() const
{
    return int(std::count_if(begin(), end(), [](const auto &entry) { return entry.second.Current() > 0; }));
}
