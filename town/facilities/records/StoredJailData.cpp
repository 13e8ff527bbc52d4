#include "StoredJailData.h"
#include "StringHelper.h"

DESCRIBE(StoredJailData, FIELDS(OpenKey, ByName, DispImage, JobID, Power, Tough, Injury, IsStar, Params, Skills))

StoredJailData::StoredJailData() : OpenKey(StringHelper::RandomString(16)) {}
