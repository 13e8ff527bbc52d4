#pragma once
#include "BattleKeys.h"

class ExMasterData;

// A row of the table "effect" with what is read of it all the time.
struct EffectRow {
    ExMasterData *Master = nullptr;
    ParamKey Key;
    double MaxValue = 0, Order = 0;
    bool IsVisible = false;
};

// The effect rows by ID and by key; of several with one key the one with the lowest "Order".
class EffectRows {
public:
    static const EffectRow *ByID(const QString &effectID);  // none for an ID that no effect has
    static const EffectRow *ByKey(ParamKey key);
    static ExMasterData *Row(ParamKey key);  // none for a key without a row
    static int LevelPower0(ParamKey key);    // 0 without a row
    static int LevelPower1(ParamKey key);
    static int LevelPower2(ParamKey key);
    static QString Name(ParamKey key);
};
