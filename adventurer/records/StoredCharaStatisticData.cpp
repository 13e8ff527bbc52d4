#include "StoredCharaStatisticData.h"

DESCRIBE(StoredCharaStatisticData, FIELDS(Values, Keys))
