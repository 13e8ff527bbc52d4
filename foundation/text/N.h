#pragma once
#include "NumberHelper.h"

// Short names for numbers.
class N : public NumberHelper {
public:
    static int Int(double value) { return RoundToInt(value); }
};
