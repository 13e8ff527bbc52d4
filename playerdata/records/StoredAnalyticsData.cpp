#include "StoredAnalyticsData.h"

DESCRIBE(StoredAnalyticsData::StoredJobAnalyticsData, FIELDS(JobId, Values, Cleared))
DESCRIBE(StoredAnalyticsData, FIELDS(Values, Jobs))
DESCRIBE(UserPurchaseReceiptData, FIELDS(mShopItem, Num, Paid, Moved, At))
DESCRIBE(UserPurchaseHistoryStoredData, FIELDS(TotalPurchased, RecentPurchased))
