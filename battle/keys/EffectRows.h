#pragma once
#include "BattleKeys.h"

class ExMasterData;

// The rows of the table "effect" by their key; of several the one with the lowest "Order".
class EffectRows {
public:
    static ExMasterData *Row(ParamKey key);                 // none for a key without a row
    static int LevelPower0(ParamKey key);                   // 0 without a row
    static int LevelPower1(ParamKey key);
    static int LevelPower2(ParamKey key);
    static QString Name(ParamKey key);
};
