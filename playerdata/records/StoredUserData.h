/*
 * Lays out the first save format as one flat record. The element types of its lists and maps, such
 * as StoredLabPartsData and StoredPresetData, are shared with StoredUserData2, so changing one of
 * them changes how both formats are read. Members above the divider matter to the conversion,
 * those below it are kept as part of the format.
 */
#pragma once
#include "StoredUserData2.h"

// Keeps four separate amounts and no balance, which a reader has to work out.
struct StoredCurrencyData : StoredData {
    double Gained = 0, Purchased = 0, Used = 0, Paid = 0;
    RECORD
};

// A save of the game's first version, for UserData::ConvertUserDataTo2. It is only read.
struct StoredUserData : UniqueStoredData {
    StoredUserData();

    // Counts are doubles here, which hold whole numbers exactly up to 2^53.
    double GainedSoulstone = 0, PurchaseSoulstone = 0, UsedSoulstone = 0;
    // Null until something sets it, unlike the plain numbers around it; check it before use.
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
    // Held by value, so both exist even in a new record and need no null check.
    StoredTriggeredMasterData MainMissions, DailyMissions;
    Records<StoredPurchasingData> TempPurchasing;
    StoredAnalyticsData Analytics;
    OrderedMap<std::shared_ptr<StoredPresetData>> JobPreset;

    // ---- what isn't taken over
    QString UserID, SavedTime = "", NextAutoBackupTime, RecetnWebSaved;
    double BestScore = 0, BestScore_v120 = 0, BestScore_v140 = 0, BestScore_v200 = 0;
    // These are numbers, while the similarly named Stone1000AppearTime and Stone100AppearRealTime
    // above are date texts.
    double RecipeAppearTime = 300, AmuletAppearTime = 90, Stone10AppearTime = 60, Stone100AppearTime = 600;
    double Stone10AppearBonusNum = 0, Stone100AppearBonusNum = 0;
    QList<QString> GainedAchive, PopupStockedAchive, GainedSeasonReward, ViewedNews;
    QList<QList<QString>> AdventureLogList;
    Records<GiftData> Gifts;
    int SelectedLang = -1, CurrentVersusWinNum = 0, VersusBestWinNum = 0;
    bool OpenedVersus = false, NeedSaveOnWeb = false;
    // This pointer and the next start out null.
    std::shared_ptr<StoredBattlerData> BattlerForVersus;
    std::shared_ptr<StoredCharaData> CurrentVersusChara;
    QString LastVersusScoreRecord = "", VersusVersion = "Score-v2.0.1-Versus";
    RECORD
};
