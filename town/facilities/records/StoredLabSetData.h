#pragma once
#include "StringSet.h"
#include "StoredData.h"

// A named set of the lab parts of a job, one entry "<index>:<ParamKey>:<value>" a part.
struct StoredLabSetData {
    QString Name;
    StringSet SetContent;
    RECORD
};
