#include "StoredUserData2.h"
#include "ServerTimeManager.h"
#include "StringHelper.h"

DESCRIBE(StoredUserData2,
         FIELDS(UserID, UserPS, Soulstone, GoldenShard, FlagOfDeath, DarkStudy, SeasonPoint, PurchaseHistory, StrSet,
                FreeVals, PossKeys, JobList, Missions, Analytics, StockedBonus, Charas, PossLabParts, LabSet, GiftBox,
                DriedLeaf, StockDriedLeaf, PartsBargainList, DevLabPartsStock, TempPurchasing, JobPreset, Jails,
                TempJails, AdvLog, AdvPreset, CorpseMarket, TradeinCorpse, Contracts, NameFriendHunt,
                SeedForFriendHunt, TransferCV2Log, LastSavedAt))

StoredUserData2::StoredUserData2() : UserID(StringHelper::RandomString(16))
{
    PossKeys.Set("RecentNews", ServerTimeManager::Now());
}
