#pragma once
#include "OrderedMap.h"
#include "StoredData.h"
#include <functional>

class ExMasterData;

// Progress of missions, by mission ID: from Values to Dealing (reward not taken) to Finished. The save holds one for
// the profile, each adventurer one for its sub-missions.
struct StoredTriggeredMasterData : StoredData {
    OrderedMap<double> Values;
    QList<QString> Dealing;
    QList<QString> Finished;
    RECORD

    void AddNew(const ExMasterData *mission);
    void ResetByKey(const ExMasterData *mission, bool andAdd);
    void AddTriggered(const QString &trigger, double value);
    void SetTriggered(const QString &trigger, double value);
    void AfterTrigger(const ExMasterData *mission);
    void AfterDeal(const ExMasterData *mission, bool isSub);

private:
    void Move(const QString &trigger, const std::function<void(double &)> &change);
};
