#include "StoredPurchasingData.h"

DESCRIBE(StoredPurchasingData, FIELDS(OpenKey, ItemID, ServerReceiptID, Price, Amount, ReceiptBody, json, signature, payload))
