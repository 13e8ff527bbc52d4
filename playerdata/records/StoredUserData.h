#pragma once
#include "StoredUserData2.h"

struct StoredCurrencyData : StoredData {
    double Gained = 0, Purchased = 0, Used = 0, Paid = 0;
    RECORD
};

// A save of the game's first version, with what UserData::ConvertUserDataTo2 takes over. It is only read.
struct StoredUserData : UniqueStoredData {
    StoredUserData();

    double GainedSoulstone = 0, PurchaseSoulstone = 0, UsedSoulstone = 0;
    std::shared_ptr<StoredCurrencyData> FlagmentOfDeath;
    double PlaySec = 0, ChallengedCount = 0, PickupEquipCount = 0, PickupSkillCount = 0, KillRoamerCount = 0;
    int GlyphFlgs = 0, ClearedFloorMax = 0;
    OrderedMap<double> FreeValues, GainedSeasonPoint;
    Records<StoredCharaData> Charas;
    QList<QString> GainedJob, GainedFood, GainedAmulet, DictSkill, DictEnemy, UsedJob, GainedLegenadry, FinishedGifts;
    QList<int> FinishedTutorials;
    StringSet ClearedDungeon;
    bool KilledSatan = false, OpenedDisaster = false, ReviewFinished = false, PurchaseRecommendFinished = false;
    bool PurchasedOnceOnly = false, UseLocalNotice = true, UseRanking = true, UseMobileVive = false,
         IsAdminAccount = false;
    QString Stone1000AppearTime, Stone100AppearRealTime, ResetDailyTime, RecetnWatchNews;  // dates in the general form
    QString LastSelectedJob = "", LastSelectedDungeon = "", LastCharaName = "", LastSavedPlatform = "";
    OrderedMap<std::shared_ptr<StoredEquipData>> JobRemovels;  // lab parts, by job
    Records<StoredLabPartsData> PossLabParts;
    QList<QString> PartsBargainList;
    OrderedMap<Records<StoredLabPartsData>> DevLabPartsStock;
    StoredTriggeredMasterData MainMissions, DailyMissions;
    Records<StoredPurchasingData> TempPurchasing;
    StoredAnalyticsData Analytics;
    OrderedMap<std::shared_ptr<StoredPresetData>> JobPreset;
    RECORD
};
