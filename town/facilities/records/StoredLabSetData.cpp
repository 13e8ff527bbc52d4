#include "StoredLabSetData.h"

DESCRIBE(StoredLabSetData, FIELDS(Name, SetContent))
