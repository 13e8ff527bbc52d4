#pragma once
#include <QString>
#include <memory>

struct StoredBattlerData;
struct StoredCharaData;

// How a battle ends: victory, escape or defeat of the current adventurer. Runs without a battle screen; the battle
// screen's controller is built on it. One .cpp for each topic: experience, drops, records.
class BattleSettlement {
public:
    static float FinishBattleScreen();   // victory; seconds to wait, 0 when it failed
    static float RunawayBattleScreen();  // escape; seconds to wait
    static void DefeatAtBattle();
    static void DoCheckAfterGainCurrentFloorTriggeredAction();  // a floor was entered through its boss
};
