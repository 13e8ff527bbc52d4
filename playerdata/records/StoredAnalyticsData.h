#pragma once
#include "Currency.h"
#include "MasterID.h"
#include "OrderedMap.h"
#include "SimpleNumberSet.h"
#include "StoredData.h"

// The player's lifetime statistics, overall and for each job.
struct StoredAnalyticsData : StoredData {
    struct StoredJobAnalyticsData : StoredData {
        QString JobId = "";
        OrderedMap<double> Values;
        OrderedMap<bool> Cleared;
        RECORD
    };
    OrderedMap<double> Values;
    OrderedMap<std::shared_ptr<StoredJobAnalyticsData>> Jobs;
    RECORD

    void AddValue(const QString &target, double val);
    void SetValue(const QString &target, double val);  // only upwards
    double GetValue(const QString &target) const;
    void AddJobValue(const QString &jid, const QString &target, double val);
    void SetJobValue(const QString &jid, const QString &target, double val);
    double GetJobValue(const QString &jid, const QString &target) const;
    void SetJobCleared(const QString &jid, const QString &target);
    bool GetJobCleared(const QString &jid, const QString &target) const;
};

struct UserPurchaseReceiptData : StoredData {
    std::shared_ptr<MasterID> mShopItem;
    int Num = 0;
    SimpleNumberSet Paid;  // by kind of price
    std::shared_ptr<CurrencyMoveHistoryData> Moved;
    QString At;
    RECORD
};

// Purchases in the game's own shop.
struct UserPurchaseHistoryStoredData : StoredData {
    SimpleNumberSet TotalPurchased;                    // by shop row
    Records<UserPurchaseReceiptData> RecentPurchased;  // newest first
    RECORD

    void AddPaid(
        const ExMasterData *master, int purchasedNum, const QString &paidCurrency, double paidNum, double afterNum);
};
