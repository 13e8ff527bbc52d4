#pragma once
#include "PossItems.h"
#include "StringSet.h"

// What one adventurer did in its run: totals, maxima and marks by key. A key that was never written reads 0.
struct StoredCharaStatisticData {
    PossItems Values;
    StringSet Keys;
    RECORD

    void AddValue(const QString &key, double amount) { Values.Gain(key, amount); }
    void ReduceValue(const QString &key, double amount) { Values.Lose(key, amount); }  // not below 0
    void SetValue(const QString &key, double amount) { Values.Set(key, amount); }
    void SetMaxValue(const QString &key, double amount)
    {
        if (amount > GetValue(key)) SetValue(key, amount);
    }
    double GetValue(const QString &key) { return Values.Amount(key); }
    bool EnoughValue(const QString &key, double amount) { return Values.Enough(key, amount); }

    void AddKey(const QString &key) { Keys.Gain(key); }
    void LoseKey(const QString &key) { Keys.Lose(key); }
    bool HasKey(const QString &key) const { return Keys.Has(key); }
};
