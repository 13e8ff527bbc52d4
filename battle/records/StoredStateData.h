#pragma once
#include "BattleKeys.h"
#include "StoredData.h"

class ExMasterData;

// One state: a buff or ailment with its turns, a passive parameter, what an item or a lab part grants, an entry of a
// fighter's effective list. An extended state lives at most twice its first duration: MaxLastTurn falls with LastTurn
// and is never raised.
struct StoredStateData : StoredData {
    QString EffectID;  // row of the table "effect"
    QString ParamKey;  // its parameter key
    double value = 0;  // the amount; for levelled effects also the level
    int LastTurn = 0;  // 0 for states without an end
    int MaxLastTurn = 10;
    int LastFloor = 0;
    RECORD

    ExMasterData *ThisEffect() const;  // none for an ID that no row has
    ::ParamKey Key() const { return ParamKey; }
    bool IsGood() const;
    std::shared_ptr<StoredStateData> CopyThis() const;
    bool CanMergeByOperation() const;
    int CurrentLastTurn() const;
    bool IsLimitedLastTurn() const;
    void PastTurn(int turns);
    bool IsFinishingThisTurn() const;
    bool IsOverBeforeTheDeed(int turns) const;  // that pass first
    void ExpandLastTurnForGood(int turns);

    QString strColorStateGoodBad(bool Invert = false) const;
    QString NoTagStateName() const;
    QString VisualStateName() const;
    QString NameOrWarning() const;  // red where it does harm, for lists of what one gets
    QString VisualStateNameWithTurn() const;
    QString StateDetail(bool withHigherLevels = true) const;  // what it does; levels not reached are grey
};
using StateRecord = std::shared_ptr<StoredStateData>;
