#pragma once
#include "Currency.h"
#include "DateTime.h"
#include "GiftData.h"
#include "MasterIDSet.h"
#include "PossItems.h"
#include "PossStrSet.h"
#include "StoredAnalyticsData.h"
#include "StoredCharaData.h"
#include "StoredContractData.h"
#include "StoredJailData.h"
#include "StoredLabPartsData.h"
#include "StoredLabSetData.h"
#include "StoredPresetData.h"
#include "StoredPurchasingData.h"
#include "StoredTriggeredMasterData.h"
#include "StringSet.h"

// The player's whole profile. Its text is the save document; UserData owns the live one.
struct StoredUserData2 {
    StoredUserData2();

    QString UserID;  // random until the account's replaces it
    QString UserPS;  // so that a copy from the cloud brings its account along
    Currency Soulstone, GoldenShard;
    NumberSet FlagOfDeath, DarkStudy;
    PossItems SeasonPoint;  // by season row
    UserPurchaseHistoryStoredData PurchaseHistory;
    StringSet StrSet{"LocalNotice", "UseNetwork"};  // unlock and option keys
    PossItems FreeVals;                             // named counters
    PossStrSet PossKeys;                            // named texts and dates
    MasterIDSet<StoredJobData> JobList;
    StoredTriggeredMasterData Missions;
    StoredAnalyticsData Analytics;
    Records<StoredStateData> StockedBonus;  // LastTurn holds the count
    Records<StoredCharaData> Charas;
    Records<StoredLabPartsData> PossLabParts;  // not fitted, in the stored order
    Records<StoredLabSetData> LabSet;
    Records<GiftData> GiftBox;
    NumberSet DriedLeaf;       // as shown: made anew at every load
    NumberSet StockDriedLeaf;  // gained and used directly
    QList<QString> PartsBargainList;
    OrderedMap<Records<StoredLabPartsData>> DevLabPartsStock;  // by development level
    Records<StoredPurchasingData> TempPurchasing;
    OrderedMap<std::shared_ptr<StoredPresetData>> JobPreset;  // by job row
    Records<StoredJailData> Jails, TempJails;
    StringSet AdvLog, AdvPreset;
    Records<StoredJailData> CorpseMarket, TradeinCorpse;
    Records<StoredContractData> Contracts;
    QString NameFriendHunt;
    int SeedForFriendHunt = 0;  // 0 or less: none
    QString TransferCV2Log = "";
    QString LastSavedAt;
    RECORD

    // Parts without which a save can't be used. One that was null in the save's text is remembered, and written so
    // again.
    enum NeededPart { StrSetPart = 1, CharasPart = 2, DriedLeafPart = 4, JailsPart = 8, TempJailsPart = 16 };
    int Missing = 0;

    qint64 ThisPlaySec() const;
    DateTime ThisLastSaved() const;  // the smallest date when unknown: such a copy loses every tie
    QString strRowForRestoreBackup(const QString &key) const;
    std::shared_ptr<StoredJobData> JobDataByID(const QString &id) const;
    StoredJobData &OwnJob(const QString &id);  // its record, made when it is missing: that is to own the job
};
