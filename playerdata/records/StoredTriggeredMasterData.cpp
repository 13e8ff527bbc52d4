/*
 * Moves missions through their three stages. AddNew starts one at 0, the trigger methods change
 * the progress of open missions with a matching trigger key, AfterTrigger passes on those that
 * reached their goal, and AfterDeal finishes them or starts them over.
 */
#include "StoredTriggeredMasterData.h"
#include "L.h"
#include "Masters.h"
#include "ToastManager.h"

DESCRIBE(StoredTriggeredMasterData, FIELDS(Values, Dealing, Finished))

static bool IsOpen(const ExMasterData *mission) { return mission->IsActiveNow() && mission->IsInCond("CondBody"); }

void StoredTriggeredMasterData::AddNew(const ExMasterData *mission)
{
    const QString &id = mission->ID;
    // After a reset the ID is gone from Finished, so the nested AddNew call can't come back here.
    if (!Values.contains(id) && !Dealing.contains(id) && !Finished.contains(id)) Values[id] = 0;
    else if (mission->Repeatable() && Finished.contains(id)) ResetByKey(mission, true);
}

void StoredTriggeredMasterData::ResetByKey(const ExMasterData *mission, bool andAdd)
{
    Dealing.removeAll(mission->ID);
    Finished.removeAll(mission->ID);
    if (andAdd) AddNew(mission);
}

// Finished missions leave Values on the way.
void StoredTriggeredMasterData::Move(const QString &trigger, const std::function<void(double &)> &change)
{
    // AfterTrigger erases from Values, which would break a loop running over the map itself, so
    // the IDs are copied first.
    QStringList ids;
    for (const auto &[id, value] : Values) ids.append(id);
    for (const QString &id : ids) {
        const ExMasterData *mission = Masters::GetByID(id);
        if (!mission || mission->TriggerKey() != trigger || !IsOpen(mission)) continue;
        change(Values[id]);
        AfterTrigger(mission);
    }
}

void StoredTriggeredMasterData::AddTriggered(const QString &trigger, double value)
{
    Move(trigger, [&](double &progress) { progress += value; });
}

void StoredTriggeredMasterData::SetTriggered(const QString &trigger, double value)
{
    Move(trigger, [&](double &progress) { progress = value; });
}

void StoredTriggeredMasterData::AfterTrigger(const ExMasterData *mission)
{
    if (Values[mission->ID] < mission->NeedTriggerValue()) return;
    // Any surplus goes with the entry: 12 of 10 needed starts again from 0.
    Values.erase(mission->ID);
    Dealing.append(mission->ID);
    ToastManager::AddBody(L::CLZ("[Completed!] ", "FB0", 20) + mission->GetMissionDesc());
}

void StoredTriggeredMasterData::AfterDeal(const ExMasterData *mission, bool isSub)
{
    Dealing.removeAll(mission->ID);
    if (!Finished.contains(mission->ID)) Finished.append(mission->ID);
    // A sub-mission restarts unless it is once-only, a main one only if repeatable.
    if ((isSub ? !mission->OnceOnly() : mission->Repeatable()) && IsOpen(mission)) ResetByKey(mission, true);
}
