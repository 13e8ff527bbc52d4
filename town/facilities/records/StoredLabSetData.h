#pragma once
#include "StoredLabPartsData.h"
#include "StringSet.h"

// A named set of the lab parts of a job, one entry "<index>:<ParamKey>:<value>" a part.
struct StoredLabSetData {
    QString Name;
    StringSet SetContent;
    RECORD

    void SetLabPartsSet(const Records<StoredLabPartsData> &parts);
    Records<StoredLabPartsData> GetPossLabPartsSet() const;  // those in the player's store, each once
    void EquipThis(const ExMasterData *job) const;           // in place of the parts that the job has
};
