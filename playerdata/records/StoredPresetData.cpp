/*
 * Turns a preset's stored IDs into master rows at each call.
 */
#include "StoredPresetData.h"
#include "Masters.h"
#include "UserData.h"

DESCRIBE(StoredPresetData, FIELDS(JobID, SkinID, FoodID, AmuletID, ConsumableID))

ExMasterData *StoredPresetData::ThisSkin() const { return Masters::GetByID(SkinID); }
ExMasterData *StoredPresetData::ThisAmulet() const { return Masters::GetByID(AmuletID); }
ExMasterData *StoredPresetData::ThisConsumable() const { return Masters::GetByID(ConsumableID); }
// FoodID is the key of one owned contract, so the search goes through UserData instead of Masters.
std::shared_ptr<StoredContractData> StoredPresetData::ThisFood() const { return UserData::FindContract(FoodID); }
