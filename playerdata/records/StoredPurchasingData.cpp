/*
 * Finds a purchase's product and its service ID.
 */
#include "StoredPurchasingData.h"
#include "Masters.h"

DESCRIBE(StoredPurchasingData,
    FIELDS(OpenKey, ItemID, ServerReceiptID, Price, Amount, ReceiptBody, json, signature, payload))

ExMasterData *StoredPurchasingData::Product() const { return Masters::GetByID(ItemID); }
// replace() changes its string, hence the copy: "a_b" gives "a-b".
QString StoredPurchasingData::ServiceID() const { return QString(ServerReceiptID).replace('_', '-'); }
