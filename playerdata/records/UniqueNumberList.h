/*
 * Gain skips numbers already held; ints are compared as doubles.
 */
#pragma once
#include "NumberList.h"

// Keeps each number once.
class UniqueNumberList : public NumberList {
public:
    void Gain(double value) override
    {
        if (!Has(value)) append(value);
    }
    void Gain(int value) override { Gain(double(value)); }
};
