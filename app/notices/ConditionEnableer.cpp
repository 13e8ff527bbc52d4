#include "ConditionEnableer.h"
#include "DUVManager.h"
#include "DeployManager.h"
#include "StoredUserData2.h"
#include "UserData.h"

static bool HasGift() { return UserData::ThisData() && !UserData::ThisData()->GiftBox.isEmpty(); }
static bool HasUnsentPayment() { return UserData::ThisData() && !UserData::ThisData()->TempPurchasing.isEmpty(); }

static bool Holds(ConditionEnableer::DATA_TYPE type)
{
    switch (type) {
    case ConditionEnableer::SAVE_FAILED: return UserData::SaveFailed;
    case ConditionEnableer::EXIST_GIFT: return HasGift();
    case ConditionEnableer::ONLINE_ONLY: return DeployManager::HasInternet() && !DUVManager::S()->IsReady();
    case ConditionEnableer::FULL_CONNECT: return DeployManager::HasInternet() && DUVManager::S()->IsReady();
    case ConditionEnableer::PLATFORM_ON: return UserData::IsEnablePlatformLogin();
    case ConditionEnableer::OFFLINE: return !DeployManager::HasInternet();
    case ConditionEnableer::EXIST_UNSENT_PAYMENT: return HasUnsentPayment();
    default: return false;
    }
}

void ConditionEnableer::OnEnable()
{
    if (!Targets.contains(this)) Targets.append(this);
    SetVisual();
}

void ConditionEnableer::SetVisual()
{
    if (!Target) Target = Object();
    SceneObject::SetActive(Target, Holds(ThisType) == ForEnable);
}

void ConditionEnableer::SetVisualAll()
{
    const auto walk = Targets;           // an object that hides itself leaves the list
    for (const auto &each : walk)
        if (each) each->SetVisual();
}
