#include "StoredEquipData.h"

DESCRIBE(StoredEquipData, FIELDS(DispImage, States, ThisPos, ParentID, ByName, IsLegend))
