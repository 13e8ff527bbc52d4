#include "GiftData.h"

DESCRIBE(GiftData, FIELDS(openkey, category, content, memo))
