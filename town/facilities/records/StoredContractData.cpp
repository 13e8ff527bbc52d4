#include "StoredContractData.h"

DESCRIBE(StoredContractData, FIELDS(OpenKey, ByName, DispImage, States, AddNum, IsStar))
