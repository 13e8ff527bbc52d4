#pragma once
#include "StoredStateData.h"

class ExMasterData;

// A contract of the player's: passive states for a whole run, from a "food" row and from merges.
struct StoredContractData {
    QString OpenKey;
    QString ByName, DispImage;
    Records<StoredStateData> States;
    int AddNum = 0;       // merges done into it
    bool IsStar = false;  // locked
    RECORD

    static std::shared_ptr<StoredContractData> MakeByFoodMaster(const ExMasterData *food);
    ExMasterData *GetOrigianlMaster() const;  // the row it was made from; none once it has been merged

    // Merging adds one state of the material, always the same for the same pair; the material stays as it is.
    std::shared_ptr<StoredStateData> MergeContract(const StoredContractData &material);
    static bool CanMerge(const StoredContractData &material) { return material.HasAddingParamOnMerge(); }
    bool HasAddingParamOnMerge() const;
    bool HasAvailableState() const { return HasAddingParamOnMerge(); }
    bool ContainUnique() const;                               // a state that can't be merged
    int MergeCost(const StoredContractData &material) const;  // dark studies, before a discount
    int SellPrice() const;                                    // dark studies

    QString ListBody() const;
    QString SimpleListBody() const;
    QString Terms() const;   // what each of its states does
    QString Amount() const;  // "+3" of its only state, whose description the list shows without it; else ""
    QString ShortKeysForLog() const;
};
