/*
 * Describes the members of the first save format for reading and writing, and gives a new record
 * its random keys and starting dates. Plain defaults stand at the members in the header; the
 * constructor sets what has to be computed at run time.
 */
#include "StoredUserData.h"
#include "Machine.h"
#include "N.h"
#include "S.h"
#include "StoredBattlerData.h"
#include "StoredCharaData.h"
#include "StoredEquipData.h"

DESCRIBE(StoredCurrencyData, FIELDS(Gained, Purchased, Used, Paid))

DESCRIBE(StoredUserData, BASE(UniqueStoredData),
    FIELDS(GainedSoulstone, PurchaseSoulstone, UsedSoulstone, FlagmentOfDeath, PlaySec, ChallengedCount,
        PickupEquipCount, PickupSkillCount, KillRoamerCount, GlyphFlgs, ClearedFloorMax, FreeValues, GainedSeasonPoint,
        Charas),
    FIELDS(GainedJob, GainedFood, GainedAmulet, DictSkill, DictEnemy, UsedJob, GainedLegenadry, FinishedGifts,
        FinishedTutorials, ClearedDungeon),
    FIELDS(KilledSatan, OpenedDisaster, ReviewFinished, PurchaseRecommendFinished, PurchasedOnceOnly, UseLocalNotice,
        UseRanking, UseMobileVive, IsAdminAccount),
    FIELDS(Stone1000AppearTime, Stone100AppearRealTime, ResetDailyTime, RecetnWatchNews, LastSelectedJob,
        LastSelectedDungeon, LastCharaName, LastSavedPlatform),
    FIELDS(JobRemovels, PossLabParts, PartsBargainList, DevLabPartsStock, MainMissions, DailyMissions, TempPurchasing,
        Analytics, JobPreset),
    FIELDS(UserID, SavedTime, NextAutoBackupTime, RecetnWebSaved, BestScore, BestScore_v120, BestScore_v140,
        BestScore_v200, RecipeAppearTime, AmuletAppearTime, Stone10AppearTime, Stone100AppearTime,
        Stone10AppearBonusNum, Stone100AppearBonusNum),
    FIELDS(GainedAchive, PopupStockedAchive, GainedSeasonReward, ViewedNews, AdventureLogList, Gifts, SelectedLang,
        CurrentVersusWinNum, VersusBestWinNum, OpenedVersus, NeedSaveOnWeb, BattlerForVersus, CurrentVersusChara,
        LastVersusScoreRecord, VersusVersion))

StoredUserData::StoredUserData()
{
    OpenKey = S::R(16);
    UserID = S::R(16);
    // The offset is added before the conversion, so the texts below hold local time, not UTC.
    // Whoever compares them needs a clock shifted in the same way.
    const DateTime now =
        DateTime::FromUnix(Machine::I().UtcNow() + Machine::I().UtcOffset());  // the device's local clock
    Stone1000AppearTime = now.AddMinutes(N::Dice(15, 60)).ToText();
    // Created at 10:00 local time, the record gets 02:00 of the next day.
    Stone100AppearRealTime = now.AddHours(16).ToText();
    // A default DateTime is the smallest date, so these four lie before any real moment until a
    // value replaces them.
    ResetDailyTime = RecetnWatchNews = NextAutoBackupTime = RecetnWebSaved = DateTime().ToText();
}
