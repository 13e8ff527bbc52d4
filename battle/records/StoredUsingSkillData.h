#pragma once
#include "StoredStateData.h"
#include <QHash>

struct StoredBattlerData;

// A skill that a fighter holds, or the adventurer's camp item: the skill row, an optional mod, a level bonus, the
// cooldown left and the states that sit on the skill itself.
struct StoredUsingSkillData : StoredData {
    bool ParentIsEnemy = false;
    QString SkillID;
    QString SkillModID;
    Records<StoredStateData> States;
    bool Locked = false;       // kept from being replaced, by the player
    int LastCooldown = 0;      // 0 or less: ready
    int SkillLevelPlus = 0;    // of a once-only skill: the further uses left
    RECORD

private:
    std::weak_ptr<StoredBattlerData> directParent;   // set when the owner is neither fighter of the current run
    QHash<QString, int> stockedPVals;                // emptied whenever States changes
    bool initiating = false;                         // used as the opening skill
};
