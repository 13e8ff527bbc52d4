#pragma once
#include "OrderedMap.h"
#include "StoredData.h"

class ExMasterData;

// Progress of missions, by mission ID: from Values to Dealing (reward not taken) to Finished. The save holds one for the
// profile, each adventurer one for its sub-missions.
struct StoredTriggeredMasterData : StoredData {
    OrderedMap<double> Values;
    QList<QString> Dealing;
    QList<QString> Finished;
    RECORD

    void AddNew(ExMasterData *mission);
    void ResetByKey(ExMasterData *mission, bool andAdd);
    void AddTriggered(const QString &trigger, double value);
    void SetTriggered(const QString &trigger, double value);
    void AfterTrigger(ExMasterData *mission);
    void AfterDeal(ExMasterData *mission, bool isSub);
};
