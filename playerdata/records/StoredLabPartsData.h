#pragma once
#include "MasterID.h"
#include "StoredStateData.h"

// A lab part: a parameter with an amount that can be fitted on a job.
struct StoredLabPartsData : StoredStateData {
    StoredLabPartsData();  // with a random identity
    QString OpenKey;
    bool Star = false;  // the player's lock
    RECORD

    static std::shared_ptr<StoredLabPartsData> Made(const StoredStateData &state);  // a new one of that state
    ExMasterData *GetPartsMaster() const;  // its "lab" row; none when the tables know no such part
    QString ThisMasterID() const;
    int ThisRarity() const;
    QString LabPartsRarityBody() const;
    QString LabPartsMainBody(const QString &option = "") const;  // option: the job that it is fitted on
};

// A job that the player owns, with the parts fitted on it.
class StoredJobData : public MasterID {
public:
    Records<StoredLabPartsData> Remodels;
    RECORD
};
