#pragma once
#include "KeyedAmounts.h"
#include "NumberSet.h"

extern template class KeyedAmounts<NumberSet>;

// Counters by key: what the player ever got and used of each.
class PossItems : public KeyedAmounts<NumberSet> {
public:
    int TypeCount() const;  // keys with something left
};
