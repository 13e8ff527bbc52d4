/*
 * Tests a row's conditions up to the first that fails. The part of a key before its first colon
 * selects the rule; other names count as met.
 */
#include "BMS.h"
#include "DeployManager.h"
#include "UserData.h"

bool BMS::IsInCond(const SmallMaster::ConditionMap &CondBody)
{
    for (const auto &[key, value] : CondBody) {
        const QString name = key.section(':', 0, 0);
        if (name == "Online" && (value > 0) != DeployManager::HasInternet()) return false;
        if (name == "MaxFloor" && value > UserData::FreeVal("ClearedFloorMax")) return false;
    }
    return true;
}
