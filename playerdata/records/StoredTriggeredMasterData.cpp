#include "StoredTriggeredMasterData.h"

DESCRIBE(StoredTriggeredMasterData, FIELDS(Values, Dealing, Finished))
