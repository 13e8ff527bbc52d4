#include "StoredLabPartsData.h"
#include "StringHelper.h"

DESCRIBE(StoredLabPartsData, BASE(StoredStateData), FIELDS(OpenKey, Star))
DESCRIBE(StoredJobData, BASE(MasterID), FIELDS(Remodels))

StoredLabPartsData::StoredLabPartsData() : OpenKey(StringHelper::RandomString(8)) {}
