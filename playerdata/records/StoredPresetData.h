#pragma once
#include "StoredData.h"

class ExMasterData;
struct StoredContractData;

// What the player last took along with a job.
struct StoredPresetData : StoredData {
    QString JobID, SkinID;
    QString FoodID;  // `OpenKey` of a contract
    QString AmuletID, ConsumableID;
    RECORD

    ExMasterData *ThisSkin() const;
    ExMasterData *ThisAmulet() const;
    ExMasterData *ThisConsumable() const;
    std::shared_ptr<StoredContractData> ThisFood() const;
};
