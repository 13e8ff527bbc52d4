#include "StoredStateData.h"

DESCRIBE(StoredStateData, FIELDS(EffectID, ParamKey, value, LastTurn, MaxLastTurn, LastFloor))
