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
    int CountForJob(const ExMasterData *job) const;          // how many could be on it, with those that it has
    bool HasNothingFor(const ExMasterData *job) const;       // nothing is left, or it wears just that
    void EquipThis(const ExMasterData *job) const;           // in place of the parts that the job has
};
