/*
 * Picks the rows that the player can buy, earn or take on now: shop items, store products, free
 * currencies, missions and gifts for ads. Each query hands a condition to Masters, which filters
 * the table and sorts or shuffles what is left. Most conditions build on Open, while products and
 * the whole mission list have rules of their own. Single picks give null when no row fits, so
 * callers must be ready for that.
 */
#include "DeployManager.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "RunConstants.h"
#include "StoredUserData2.h"
#include "UserData.h"
#include "N.h"

using Row = ExMasterData;

static bool Open(const Row *row) { return row->IsInCond("CondBody") && row->IsActiveNow(); }

MasterRows MasterQuery::GetShopItemsSeason()
{
    return Masters::GetByCond("shopitem", [](const Row *row) { return Open(row) && row->HasTag("Season"); });
}

// ---- products of this platform's store

static ExMasterData *Product(const Masters::Condition &fits)
{
    // The caller's test runs last, only on active rows of this platform, so the same Order, DefID
    // or StoreKey can stand in the table once for each platform.
    return Masters::GetOneByCond("soulstone", [&](const Row *row) {
        return row->IsActiveNow() && row->Platform() == DeployManager::PlatformName() && fits(row);
    });
}

ExMasterData *MasterQuery::GetIAPRecordByIdx(int index)
{
    return Product([&](const Row *row) { return row->Order() == index; });
}
ExMasterData *MasterQuery::GetIAPRecordByDefID(int number)
{
    return Product([&](const Row *row) { return row->DefID() == number; });
}
ExMasterData *MasterQuery::GetIAPRecordByStoreKey(const QString &key)
{
    return Product([&](const Row *row) { return row->StoreKey() == key; });
}

// ---- free currencies

ExMasterData *MasterQuery::GetFreeCurrencyByKey(const QString &key)
{
    return Masters::GetOneByCond("freecurrency", [&](const Row *row) { return row->ParamKey() == key && Open(row); });
}

MasterRows MasterQuery::AvailableCurrentFreeCurrency() { return Masters::GetByCond("freecurrency", Open); }

MasterRows MasterQuery::FreeCurrencysForHuntRewards()
{
    return Masters::GetByCond("freecurrency", [](const Row *row) { return row->HasTag("Hunt") && Open(row); });
}

ExMasterData *MasterQuery::GetFreeCurrencyForHuntRewards(int seed)
{
    // The seed picks an index into the rows open now, so the same seed can lead to another
    // currency once that list changes. The sum is made unsigned because a large seed would
    // overflow a signed int.
    const MasterRows rows = FreeCurrencysForHuntRewards();
    return rows.isEmpty()
             ? nullptr
             : rows[N::SeedRand(int(quint32(seed) + RunConstants::SEED_ADD_FOR_HUNT_REWARD), 0, int(rows.size()))];
}

// ---- missions

static bool IsFreeSubQuest(const Row *row, const StoredTriggeredMasterData *taken)
{
    // A null record of taken missions excludes nothing.
    return Open(row) && row->ParentID() == "CharaSub" && !(taken && taken->Values.contains(row->ID));
}

ExMasterData *MasterQuery::GetRandomSubQuest(const StoredTriggeredMasterData *taken)
{
    return Masters::GetOneByCond(
        "mission", [&](const Row *row) { return IsFreeSubQuest(row, taken); }, true);
}

MasterRows MasterQuery::GetAllCharaSubQuest(const StoredTriggeredMasterData *taken)
{
    return Masters::GetByCond("mission", [&](const Row *row) { return IsFreeSubQuest(row, taken); });
}

MasterRows MasterQuery::AvailableWholeMissionList()
{
    const auto &missions = UserData::ThisData()->Missions;
    return Masters::GetByCond("mission", [&](const Row *row) {
        const bool open = row->HasTag("SubQuest") && !missions.Finished.contains(row->ID);
        // A mission in the player's Values stays listed even without the tag or when it is
        // finished. Both kinds must still be active and pass IsViewCond; CondBody isn't asked,
        // unlike in AvailableSubQuestList.
        return (open || missions.Values.contains(row->ID)) && row->IsActiveNow() && row->IsViewCond();
    });
}

MasterRows MasterQuery::AvailableSubQuestList()
{
    const auto &missions = UserData::ThisData()->Missions;
    return Masters::GetByCond("mission",
        [&](const Row *row) { return row->HasTag("SubQuest") && Open(row) && !missions.Finished.contains(row->ID); });
}

// ---- gifts: the one draw holds for all rows

static bool CanRunOut(const Row *gift) { return gift->RewardType() == "RandAmulet"; }

ExMasterData *MasterQuery::GetRandomAdsGift()
{
    // The draw is 0..99999 and Rank is a threshold against it, so a Rank of 20000 lets a gift
    // through in 20 percent of the calls. With Ranks 100000 and 20000, a draw of 15000 leaves both
    // for the shuffle and one of 50000 leaves the first alone. Drawing inside the condition would
    // give each row its own chance. If no Rank lies above the draw, the result is null.
    const int draw = N::Dice(0, 100000);
    const auto isLeft = [](const Row *gift) { return !CanRunOut(gift) || gift->RewardPurchaseMinNum() > 0; };
    return Masters::GetOneByCond(
        "adsgift", [&](const Row *row) { return Open(row) && row->Rank() > draw && isLeft(row); }, true);
}
