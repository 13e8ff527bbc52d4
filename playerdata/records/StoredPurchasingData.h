#pragma once
#include "StoredData.h"

class ExMasterData;

// A purchase that the store has completed and the backend has not yet accepted.
struct StoredPurchasingData : StoredData {
    QString OpenKey, ItemID, ServerReceiptID;
    double Price = 0, Amount = 0;
    QString ReceiptBody, json, signature, payload;
    RECORD

    ExMasterData *Product() const;
    QString ServiceID() const;  // the receipt's, as the service knows it
};
