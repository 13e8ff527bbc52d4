/*
 * Describes OpenKey as the stored field; temporary values stay out.
 */
#include "StoredData.h"

DESCRIBE(UniqueStoredData, FIELDS(OpenKey))
