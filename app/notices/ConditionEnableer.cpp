/*
 * Decides from the state of the save, network, account and running adventurer whether an object is
 * visible. OnEnable enters the component in the shared Targets list and evaluates it once;
 * SetVisualAll evaluates the listed ones again. Both go through SetVisual, which asks Holds for
 * the answer and hands it to SetGOActive, where ForEnable may turn it round. No answer is kept, so
 * a change shows only after one of these calls.
 */
#include "ConditionEnableer.h"
#include "DUVManager.h"
#include "DeployManager.h"
#include "ExMasterData.h"
#include "MasterQuery.h"
#include "N.h"
#include "Run.h"
#include "StoredBattlerData.h"
#include "StoredCharaData.h"
#include "StoredUserData2.h"
#include "UserData.h"
#include "VideoAdsManager.h"

static bool HasGift() { return UserData::ThisData() && !UserData::ThisData()->GiftBox.isEmpty(); }
static bool HasUnsentPayment() { return UserData::ThisData() && !UserData::ThisData()->TempPurchasing.isEmpty(); }

static bool HasSeasonPass()
{
    const ExMasterData *season = MasterQuery::CurrentSeasonEvent();
    return season && UserData::ThisData() && UserData::ThisData()->StrSet.Has("Poss.Season.Pass:" + season->ID);
}

// Counts maximum HP, not what is left of it, so wounds alone don't make an adventurer frail.
static bool IsFrail()
{
    const auto adventurer = Run::CurrentChara;
    if (!adventurer || !adventurer->CharaBattler) return false;
    const double needed = StoredBattlerData::LevelRatedValue(50, adventurer->CurrentEnemyLevelNormal());
    return adventurer->CharaBattler->MaxHP() + adventurer->CharaBattler->MyShield() < needed;
}

// Up to level 10 nobody counts as inexperienced. Above that the bar is 70% of the enemy level,
// rounded: against level 30 it is 21, so level 20 counts and level 21 doesn't.
static bool IsInexperienced()
{
    const auto adventurer = Run::CurrentChara;
    if (!adventurer || !adventurer->CharaBattler || adventurer->CharaBattler->Level() <= 10) return false;
    return adventurer->CharaBattler->Level() < N::Round(adventurer->CurrentEnemyLevelNormal() * 0.7f);
}

static bool Holds(ConditionEnableer::DATA_TYPE type)
{
    switch (type) {
    case ConditionEnableer::SAVE_FAILED: return UserData::SaveFailed;
    case ConditionEnableer::EXIST_GIFT: return HasGift();
    // Exactly one of ONLINE_ONLY, FULL_CONNECT and OFFLINE holds at a time.
    case ConditionEnableer::ONLINE_ONLY: return DeployManager::HasInternet() && !DUVManager::S()->IsReady();
    case ConditionEnableer::FULL_CONNECT: return DeployManager::HasInternet() && DUVManager::S()->IsReady();
    case ConditionEnableer::PLATFORM_ON: return UserData::IsEnablePlatformLogin();
    case ConditionEnableer::OFFLINE: return !DeployManager::HasInternet();
    case ConditionEnableer::CURRENT_CHARA_LOW_DUR: return IsFrail();
    case ConditionEnableer::CURRENT_CHARA_LOW_LVL: return IsInexperienced();
    case ConditionEnableer::CURRENT_SEASON_PASS: return HasSeasonPass();
    case ConditionEnableer::EXIST_UNSENT_PAYMENT: return HasUnsentPayment();
    case ConditionEnableer::USING_ADS: return VideoAdsManager::S()->IsReady();
    }
    return false;
}

void ConditionEnableer::OnEnable()
{
    // OnDisable removes a single entry, so a second one would stay behind in the list.
    if (!Targets.contains(this)) Targets.append(this);
    SetVisual();
}

void ConditionEnableer::SetVisual()
{
    if (!Target) Target = Object();
    SetGOActive(Holds(ThisType));
}

void ConditionEnableer::SetVisualAll()
{
    const auto walk = Targets;  // an object that hides itself leaves the list
    for (const auto &each : walk)
        if (each) each->SetVisual();
}
