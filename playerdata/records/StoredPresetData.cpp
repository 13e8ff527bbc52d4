#include "StoredPresetData.h"

DESCRIBE(StoredPresetData, FIELDS(JobID, SkinID, FoodID, AmuletID, ConsumableID))
