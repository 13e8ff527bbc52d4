#pragma once
#include "Behaviour.h"
#include "DateTime.h"
#include "Event.h"
#include "OrderedMap.h"
#include "Singleton.h"
#include "StoredData.h"
#include <QStringList>
#include <optional>

class Currency;
class ExMasterData;
class NumberSet;
class PossItems;
class SaveCopy;
struct GiftData;
struct m_union;
struct StoredCharaData;
struct StoredContractData;
struct StoredEquipData;
struct StoredJailData;
struct StoredLabPartsData;
struct StoredPaidItem;
struct StoredPurchasingData;
struct StoredStateData;
struct StoredTriggeredMasterData;
struct StoredUserData;
struct StoredUserData2;

// Owns the live profile (ThisData) and carries every operation on it, one .cpp for each topic. Without a UserData
// object there is no profile: tests of keys answer no, everything else raises UserDataIsNullException.
//
// Operations that change the profile mark it for the next save, within a minute. Who changes a record of it directly
// calls SaveData, and SaveDataImmediately where money is involved. Amounts are taken without a look at the balance: ask
// Enough… first. A cause only tells readers of the code where something
// came from.
class UserData : public Behaviour, public Singleton<UserData> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    using BoolAction = std::function<void(bool)>;
    using Profile = std::shared_ptr<StoredUserData2>;
    using CopyAction = std::function<void(bool, const SaveCopy &)>;
    using Contract = std::shared_ptr<StoredContractData>;
    using Corpse = std::shared_ptr<StoredJailData>;
    using Gift = std::shared_ptr<GiftData>;
    using LabParts = std::shared_ptr<StoredLabPartsData>;
    using State = std::shared_ptr<StoredStateData>;

    static const Profile &ThisData();  // none without an owner
    static void SetThisData(Profile data);
    Profile Data2;

    static inline Event<> OnHeaderChange;  // told when the header's values shall change at once

    // ---- saving on this device: both copies are written with one text

    static constexpr auto SAVE_KEY2 = "ItoyojZs";  // in the preferences
    static constexpr auto SAVE_FILE = "Uyo0laYc";  // the second copy, under the file's name
    static inline bool CanSave = false;            // changes wait for the next save
    static inline QStringList ClosedFights;        // what they cost at the last load, until the town tells it
    static inline bool PreparedForSave = false;    // the save is loaded: play time counts
    static inline bool SaveFailed = false;         // shown to the player until the next start
    float savetime = 60;                           // seconds between two looks for changes
    double past = 0;                               // seconds played that the profile doesn't count yet

    static void SaveData() { CanSave = true; }
    static void SaveIfCan();
    static void SaveDataImmediately(const BoolAction &OnEnd = {});  // no when neither copy could be written
    static void SetTimesBeforeSave();
    static void RemoveData() { SetThisData({}); }
    static void DeleteSaveData();

    // ---- copies elsewhere: the platform's cloud, the game's service and its daily backups

    static void SaveServerAll(const BoolAction &OnEnd = {});  // the cloud, then this device
    static void LoadByPlatform(const CopyAction &OnEnd);
    static void SaveGSSWeb(const BoolAction &OnEnd = {});
    static void LoadServerAll(const CopyAction &OnEnd, int num);  // with so many retries
    static void LoadServerAll(
        const QString &id, const QString &password, const CopyAction &OnEnd, int num);  // another account's
    static void PutAutoBackup();                                                        // once a day
    static void DoAutoBackup(const BoolAction &OnEnd = {});
    static bool CanServerSave();
    static DateTime CanServerSaveTime();
    static void SetCanServerSaveTime(int seconds);
    static void SaveErrorRestart();  // the game can't go on

    // ---- upkeep

    static void AfterLoadOrInit();  // once after every load; raises a DataIsNullException for a broken save

    static Profile ConvertUserDataTo2(const StoredUserData &old);  // a save of the first version; shares its records
    static QStringList UserStoredKeyList();                        // the sections that can be moved one by one

    // ---- identity: an account made at its first use and kept in the preferences, the password encrypted

    static constexpr auto USER_DATA_UNIQUE_KEY = "y2kMgZKrh0i6DBn8";
    static constexpr auto USER_DATA_PASSWORD_KEY = "ftpMYl5c9MgwGh1f";

    static inline bool IsNewAccount = false;  // made in this run
    static QString UserID();                  // also written into the profile
    static void SetUserID(const QString &value);
    static QString UserPS();
    static void SetUserPS(const QString &value);
    static void ResetIDPS();                                              // another account
    static void TakeAccount(const QString &id, const QString &password);  // one that exists; stored with the next save
    static bool IsAdmin();
    static void DoEnablePlatformLogin();
    static void DisablePlatformLogin();
    static bool IsEnablePlatformLogin();  // the platform's player is signed in and has an id
    static QString GetDataTransferKey();
    static bool ExistDataTransferKey();
    static void SetDataTransferKey(const QString &code);
    static QString strBodyForDeviceInfo();
    static int SeedForWeeklyDungeon(bool IsHard);  // the same for every player

    // ---- currencies

    static double CurrentSoulstone();
    static void GainSoulstone(double value, const QString &cause = "");
    static void PurchaseSoulstone(double value, const QString &cause = "");
    static void UseSoulstone(double value, const QString &cause = "");
    static bool EnoughSoulstone(double value);
    static bool IsPurchaseUser();

    static inline double TempPayingSoulstone = 0;  // what a screen proposes; negative: a price
    static void SetTempPayingSoulstone(double value) { TempPayingSoulstone = value; }
    static void ResetTempPayingSoulstone() { TempPayingSoulstone = 0; }
    static void ApplyTempPayingSoulstone();
    static QString VisualSoulstone();  // what the header shows

    static NumberSet &FoD();  // flags of death
    static void GainFoD(double val, const QString &cause = "");
    static void UseFoD(double val, const QString &cause = "");

    static Currency &GoldenShard();
    static void GainGoldShard(double val, const QString &cause = "");
    static void UseGoldenShard(double val, const QString &cause = "");
    static void GetGoldShardRemainings(
        double &gain, double &paid, double &used, double &remain);  // remain: can move to the sequel

    static void GainDarkStudy(double val, const QString &cause = "");
    static void LoseDarkStudy(double val, const QString &cause = "");
    static bool EnoughDarkStudy(double val);

    static void GainDriedLeaf(double value, const QString &cause = "");
    static void LoseDriedLeaf(double value, const QString &cause = "");

    static double CurrentSeasonPoint(const ExMasterData *season);
    static double TotalSeasonPoint(const ExMasterData *season);            // ever gained
    static void GainSeasonPoint(double value, const QString &cause = "");  // of the running season, else dried leaves
    static void GainSeasonPoint(const ExMasterData *season, double value, const QString &cause = "");
    static void ReduceSeasonPoint(const ExMasterData *season, double value, const QString &cause = "");
    static void SetSeasonPoint(const ExMasterData *season, double value, const QString &cause = "");
    static bool EnoughSeasonPoint(const ExMasterData *season, double value);

    // Free currencies go by their "freecurrency" row; an unknown one reads 0 and never changes.
    static double GetFreeCurrency(const QString &key);
    static void GainFreeCurrency(const QString &key, double val);
    static void LoseFreeCurrency(const QString &key, double val);
    static void SetFreeCurrency(const QString &key, double val);

    // ---- payments

    static int AMULET_PRICE();
    static int FOOD_PRICE();
    static int ADS_RELOAD_SEC();
    static int ADS_REWARD_STONES();
    // What a question has asked for one is what is paid, though a sale may have ended since. Without a price: today's.
    static bool CanPayableShopitem(const ExMasterData *shopitem, int num, std::optional<double> price = {});
    static double CurrentCurrencyForPriceType(const QString &priceType);
    static bool PayForShopitem(
        const ExMasterData *shopitem, int num, std::optional<double> price = {});  // no for an unknown kind of price
    static void SetPayHistory(
        const ExMasterData *shopitem, int num, std::optional<double> price = {});  // after the payment

    // What was bought with money: the sum of what each service that the player has used says of itself.
    static qint64 SetLoadedCurrencyData(const OrderedMap<qint64> &amounts);
    static qint64 SetLoadedCurrencyMoved(qint64 value);
    static void SettleMove(double amount);  // once: it leaves the balance, but for what was spent before this was known
    // In the live save: what was bought elsewhere by the same account, and what still waits. The service credits it
    // once.
    static void KeepPurchases(const StoredUserData2 &replaced);
    static StoredPaidItem ConvertToPaidItem(const PossItems &items);  // by the rows' kind, product and platform
    // To the service, and its answer: the purchase counts, and its receipt is kept.
    static void SendPurchase(const StoredPurchasingData &purchase,
        const std::function<void(const OrderedMap<qint64> &)> &OnEnd,
        const std::function<void(const QString &)> &OnError);
    static void AcceptPurchase(const StoredPurchasingData &purchase, const OrderedMap<qint64> &amounts);
    static void GetCurrentCurrencyAmount(const std::function<void(bool, double)> &OnEnd);
    static void GetAndSetCurrentCurrencyAmount(const BoolAction &OnEnd);
    static QString GSTransferKey();
    static constexpr auto Sequel = "cv2";  // the service's name for the game that bought shards can move to

    // ---- unlock keys, named texts and dates

    // Options in the save, as unlock keys and texts; KEY_PP are preferences of the device.
    static constexpr auto KEY_LOCAL_NOTIFICATION = "LocalNotice";
    static constexpr auto KEY_USE_NETWORK = "UseNetwork";
    static constexpr auto KEY_VIVE = "Vive";
    static constexpr auto KEY_NOT_USE_BATTLE_BGM = "NoUseBattleBGM";
    static constexpr auto KEY_NOT_USE_BOSS_BGM = "NoUseBossBGM";
    static constexpr auto KEY_CONFIRM_ON_ESCAPE = "EscapeConfirm";
    static constexpr auto KEY_HIDE_BATTLE_ICON = "HideBtlIcon";
    static constexpr auto KEY_NO_BATTLE_SHAKE = "NoBtlShake";
    static constexpr auto KEY_SAVE_FLG_P_KILLED_SE_OFF = "PKilledSEOff";
    static constexpr auto KEY_SAVE_FLG_E_KILLED_SE_OFF = "EKilledSEOff";
    static constexpr auto KEY_SAVE_FLG_BATTLE_SPEED_UP_OFF = "BattleSpeedOff";
    static constexpr auto KEY_SAVE_FLG_BATTLE_SPEED_ALWAYS = "AlwaysAcceralate";
    static constexpr auto KEY_USER_BY_NAME = "ByName";
    static constexpr auto KEY_AVATAR_JOB = "AvatarJob";
    static constexpr auto KEY_RECENT_NEWS = "RecentNews";
    static constexpr auto KEY_PP_BRIGHTNESS = "Brightness";
    static constexpr auto KEY_PP_QUALITY = "Quality";
    static constexpr auto KEY_PP_STOP_CANCEL_SHORTCUT = "NoCancelShortcut";
    static constexpr auto KEY_PP_CONFIG_SCORE_VISIBLE = "Config.Visible.Score";
    static constexpr auto KEY_PP_CONFIG_NEWS_FADE = "Config.News.Fade";

    static bool HasStrKey(const QString &key);
    static void SetStrKey(const QString &key);
    static void SetStrKey(const QString &key, bool val);
    static void RemoveStrKey(const QString &key);
    static bool CheckStrKeyYet(const QString &key);  // true once, then the key is there

    static QString PossKey(const QString &key);  // "" when absent
    static void SetPossKey(const QString &key, const QString &val);
    static void RemovePossKey(const QString &key);
    static DateTime PossDate(const QString &key);  // the smallest date when absent or unreadable
    static void SetPossDate(const QString &key, const DateTime &val);
    static void ViewNews(const DateTime &tm);  // read up to this one

    // ---- free values: named counters, never below 0. Visible: the header shows the change at once.

    static double FreeVal(const QString &key) { return GetFreeValue(key); }
    static double GetFreeValue(const QString &key);  // adds an absent key to the save
    static void AddFreeValue(const QString &key, double value, bool Visible);
    static void ReduceFreeValue(const QString &key, double value, bool Visible);
    static void SetFreeValue(const QString &key, double value);
    static void SetMaxFreeValue(const QString &key, double value);  // only upwards
    static bool UpdateFreeValue(const QString &key, double value);  // the same; whether it was a record
    static double GetDiceFreeValue(const QString &key);             // a seed, made at its first use
    static double ResetDiceFreeValue(const QString &key);
    static double GetPlaySecSum();

    static int NumFreeChestPoss();  // tickets for the town's bonus chest
    static void GainFreeChestPoss(int num);
    static void LoseFreeChestPoss(int num);
    static bool EnoughFreeChestPoss(int num);
    static int NumFreeCostPoss();  // brass keys
    static void GainFreeCostPoss(int num);
    static void LoseFreeCostPoss(int num);
    static bool EnoughFreeCostPoss(int num);
    static int NumFreeRebirthPoss();  // revivals
    static void GainFreeRebirthPoss(int num);
    static void LoseFreeRebirthPoss(int num);
    static bool EnoughFreeRebirthPoss(int num);

    // ---- possessions, by row

    static int CHARA_NUM_MAX();  // size of the roster
    static int LAB_NUM_MAX();    // and of the store of lab parts

    static void AddNewJob(const QString &jobid);
    static bool HasJob(const QString &jobid);  // default jobs always
    static QStringList GainedJob();

    static void AddNewFood(const QString &foodid, bool SendLog = false);  // a new contract
    static void GainNewContract(const ExMasterData *food);
    static bool HasFood(const QString &foodid);   // ever got it
    static void LostFood(const QString &foodid);  // the contracts stay
    static QStringList GainedFood();
    static bool NoFoodForEarn();

    static void AddNewAmulet(const QString &amuletid, bool SendLog = false);
    static bool HasAmulet(const QString &amuletid);
    static QStringList GainedAmulet();
    static bool NoAmuletForEarn();

    static void AddNewSkillToDict(const QString &skillid);
    static void AddNewEnemyToDict(const QString &Enemyid);
    static void AddNewLegendary(const QString &aid);
    static bool HasSkillToDict(const QString &id);
    static bool HasEnemyToDict(const QString &id);
    static bool HasLegendary(const QString &id);
    static QStringList DictSkill();
    static QStringList DictEnemy();
    static QStringList GainedLegendary();

    static void GainNewSkin(const ExMasterData *target);
    static bool HasSkin(const ExMasterData *target);
    static bool HasSkin(const QString &target);
    static void SetUseSkin(const ExMasterData *target);  // for its job
    static void RemoveUseSkin(const ExMasterData *job);
    static ExMasterData *EquipedUseSkin(const ExMasterData *job);

    static void GainSeasonPass(const QString &mid);
    static bool HasSeasonPass(const QString &mid);

    // ---- starting bonuses in stock, by key and exact value

    static void AddNewBonus(const QString &param, double val, int amount);
    static void UseBonus(const QString &param, double val);
    static void GainBonusStock(const QString &key, double value) { AddNewBonus(key, value, 1); }
    static void SetNextBonus(const QString &key, double value) { AddNewBonus(key, value, 1); }
    static State GetNextBonus();  // kept by older saves
    static void RemoveNextBonus();

    // ---- soulstones in dungeon chests: weights of the large finds

    static void SetAppearRateStone100();  // the next one takes its time
    static void SetAppearRateStone1000();
    static int StoneAppearRate100();
    static int StoneAppearRate1000();

    // ---- missions. Days change at 00:00 UTC, weeks on Wednesday.

    static void AddMainMissions();
    static void AddMissionsValue(const QString &trigger, double value);
    static void SetMissionsValue(const QString &trigger, double value);
    static void AddMissionsTriggerData(
        const QString &trigger, double value, StoredTriggeredMasterData &list);  // only there, unpaid
    static void SetMissionsTriggerData(const QString &trigger, double value, StoredTriggeredMasterData &list);
    static void AfterMissionValuesChanged();  // rewards of finished ones go to the gift box
    static bool HasMissionForMaster(const QString &mid);
    static bool CheckDayChanged();
    static void ResetDailyMissions();
    static void ResetWeeklyMissions();

    // Cool-downs, kept as "Retake." + key in seconds of the service's clock; an absent one has passed.
    static bool CheckRetakeTime(const QString &key, double longestWait = 7 * 86'400);
    static void SetRetakeTime(const QString &key, int AddSecond);
    static void SetRetakeTimeConst(const QString &key, double UnixTimeSec);

    // ---- lab: the store of parts, and those fitted to jobs

    static constexpr int REMODEL_MAX = 5;  // parts on one job; the lab screen sees to it

    static void AddNewLabParts(const ExMasterData *lab, bool SendLog = false);
    static void AddNewLabParts(const LabParts &st, bool SendLog = false);  // at its place by effect and value
    static void LostLabParts(const LabParts &st);
    static LabParts GetPartsByID(const QString &openkey);
    static bool HasFullLabParts();

    static void EquipPartsToJob(const QString &jobid, const LabParts &part);  // who calls takes it out of the store
    static void RemoveAllPartsFromJob(const QString &jobid);  // copies go back to the store, full or not
    static void ResetRemodel(const ExMasterData *job);
    static void AddRemodelData(const ExMasterData *job, const State &s);
    static std::shared_ptr<StoredEquipData> GetRemodelList(const ExMasterData *job);  // the very parts, as an item
    static int GetRemodelNum(const ExMasterData *job);
    static int JobRemodelCount(const ExMasterData *job) { return GetRemodelNum(job); }
    static QString RemodelJobName(const ExMasterData *job);
    static bool JobHasRareParts(const ExMasterData *job);

    static double CostForRemodel(const ExMasterData *job);
    static bool EnableFreeLab();
    static double CostForDevelopLabParts(int level);

    static int MaxNumLabSet();
    static bool BuyableMaxNumLabSet();
    static void AddNewLabSet(const QString &nm, const ExMasterData *job);

    static void FillDefaultSortLogic();
    static void InsertTopSortLogic(const QString &s);  // "Lk" lock, "Rr" rarity or "Nm" name
    static void SortLabPartsListByStoredLogic();

    // The bargain list of the day.
    static void ClearBargainList(bool IsForce);  // makes a new one, without force only for an empty list
    static QStringList PublishNewLabPartsBargainList();
    static void SortLabPartsBargainItems();
    static void AddLabPartsBargainItemByRandom(int rank, int seed);
    static void RemoveLabPartsBargainItem(const QString &id);
    static int BargainStockNum();
    static QStringList GetNewRandomLabByRankDistinct(int rank, int seed, int num);

    // ---- corpses: detention, jail, market and trade-in

    static int TempJailMax();
    static int JailMax();
    static int CorpseMarketLineupMax();
    static int TradeinCorpseLineupMax();

    static void AddTempJail(const Corpse &target);  // the oldest are let go when there is no more room
    static void MoveTempToJail(const Corpse &target);
    static void AddToJail(const Corpse &target);
    static void RemoveFromJail(const Corpse &target);
    static void MoveJailDataFromMarket(const QString &OpenKey);
    static void MakeBlankCorpseMarketList();  // a new lineup
    static void MakeBlankTradeinCorpseList();

    // ---- contracts

    static int PossContractLimit();
    static void GainPossContractLimit(int val);
    static void LoseNewContract(const Contract &target);
    static Contract FindContract(const QString &key);
    static bool HasTooManyContract();
    static QStringList GetContractListSortList();
    static void SetContractListSortList(const QString &key);  // "st" star, "nm" name, "pr" price: to the front
    static int SortLogicForContractList(const Contract &a, const Contract &b);

    // ---- roster and adventure log

    static constexpr int ADV_LOG_NUM_MAX = 20;
    static void AddNewChara(const std::shared_ptr<StoredCharaData> &Chara);
    static void DeleteChara(const std::shared_ptr<StoredCharaData> &Chara);
    static void AddAdventureLog(const QStringList &ValueList);  // kind of entry, then its arguments
    static void ResetAdventureLog() {}                          // every profile has one
    static QStringList GetAdventureLogs();                      // as shown, newest first
    static int AdventurePresetMax();

    // ---- records and platform achievements

    static void SetBestScore(const QString &version, const QString &jobid, double score);
    static void SetClearedFloorMax(int value);
    static void AddDungeonCleared(const QString &did);
    static bool IsDungeonCleared(const QString &did);
    static void FinishedTutorial(int no);
    static bool CheckTutorialFinished(int no);
    static void GainChallengeCount();
    static void GainPickUpEquip();
    static void GainPickUpSkill();
    static void GainKillRoamer();

    static void SendPlatformAchivement(const QString &key, double score, const BoolAction &OnEnd = {});
    static void SendPlatformLeaderboard(const QString &key, double score, const BoolAction &OnEnd = {});
    static void SendPlatformProgressScore(const QString &key, double score, const BoolAction &OnEnd = {});
    static void OpenPlatformAchivement();
    static void OpenPlatformLeaderboard();

    // ---- how others see the player

    static QString UserByName();
    static QString AvatarImagePath();
    static void UpdateCorpseMessage(const QString &body);
    static QString GetCorpseLastMessage();
    static inline int UnreadWhisper = 0;

    // ---- hunts, union, options

    static int GetSeedForMyHunt();
    static void SetFriendSeedForHunt(const QString &nm, int val);
    static void RemoveFriendSeedForHunt();
    static QString StrUntilUpdateHunt();

    static int GetUnionNo();
    static const m_union *GetCurrentUnionMaster();
    static bool CanChangeUnion();
    static void SetChangeUnion(const m_union *mUnion, const BoolAction &OnEnd = {});

    static bool UseBattleShake();
    static void SetNoBattleShake(bool val);

    // ---- statistics, overall and by job. Set only raises a value.

    enum class ANALYTICS_KEY {
        PLAYNUM,
        DIFFNUM,
        DIFFNUMNM,
        DIFFNUMHL,
        CLEARFLOOR,
        CLEARFLOORNM,
        CLEARFLOORHL,
        DAMAGETOTAL,
        DAMAGEMAX,
        KILLTOTAL,
        KILLBOSS,
        KILLCONQUEST,
        KILLDISASTER,
        KILLPROPHET,
        KILLPCORPSE,
        PICKTOTAL,
        PICKITEM,
        PICKLEGEND,
        PICKEVENT,
        PICKSKILL,
        SCORE,
        SCORE_VERSUS,
        ROOMNUM,
        USESKILLNUM,
        USEDSKILLNUM,
        HITNUM,
        TAKEHITNUM,
        BUFFNUM,
        DEBUFFNUM,
        TAKEDEBUFFNUM,
        MISSNUM,
        AVOIDNUM,
        PARRYNUM,
        RESISTNUM,
        PLAY_TIME_SUM
    };
    Q_ENUM(ANALYTICS_KEY)
    enum class ANALYTICS_CLEAR { NORMAL, NORMAL_PRO, NM, NM_PRO, HL, HL_PRO };
    Q_ENUM(ANALYTICS_CLEAR)
    static QString NameOf(ANALYTICS_KEY key);  // the key in the save
    static QString NameOf(ANALYTICS_CLEAR key);

    static void AnalyticsAddValue(const QString &target, double val);
    static void AnalyticsAddValue(ANALYTICS_KEY target, double val) { AnalyticsAddValue(NameOf(target), val); }
    static void AnalyticsSetValue(const QString &target, double val);
    static void AnalyticsSetValue(ANALYTICS_KEY target, double val) { AnalyticsSetValue(NameOf(target), val); }
    static double GetAnalyticsValue(ANALYTICS_KEY target);

    static void AnalyticsAddJobValue(const QString &jid, const QString &target, double val);
    static void AnalyticsAddJobValue(const QString &jid, ANALYTICS_KEY target, double val)
    {
        AnalyticsAddJobValue(jid, NameOf(target), val);
    }
    static void AnalyticsSetJobValue(const QString &jid, ANALYTICS_KEY target, double val);
    static double GetAnalyticsJobValue(const QString &jid, ANALYTICS_KEY target);

    static void AnalyticsSetJobCleared(const QString &jid, const QString &target);
    static void AnalyticsSetJobCleared(const QString &jid, ANALYTICS_CLEAR target)
    {
        AnalyticsSetJobCleared(jid, NameOf(target));
    }
    static bool GetAnalyticsJobCleared(const QString &jid, const QString &target);
    static bool GetAnalyticsJobCleared(const QString &jid, ANALYTICS_CLEAR target)
    {
        return GetAnalyticsJobCleared(jid, NameOf(target));
    }

    static float GetClearPoint();
    static float GetClearRate() { return GetClearRate(GetClearPoint()); }
    static float GetClearRate(float points);  // of all marks that can be had

    // ---- gifts

    static void AddGiftIntoBox(const Gift &gift);
    static void ReceiveGifts(const QList<Gift> &gifts);  // from outside; each one once
    static bool CanTakeGift(const GiftData &gift);       // no for a mistyped kind, amount or row: it would give nothing
    static void TakeGiftContents(const Gift &gift);      // who calls takes it out of the box
    static QList<Gift> TakeMissionGiftContents(
        const ExMasterData *mission, int num);  // grants a reward; answers what was drawn
    static bool AlreadyHaveMissionGiftContents(const ExMasterData *mission);

    // ---- operators: how the next blows end, for each side

    enum BATTLE_MODE { DEFAULT, INVINCIBLE, EASYDEATH };
    static inline BATTLE_MODE DebugNextPlayerBattleMode = DEFAULT;
    static inline BATTLE_MODE DebugNextEnemyBattleMode = DEFAULT;
    static QString strBattleMode(BATTLE_MODE mode);
    static QString colorBattleMode(BATTLE_MODE mode);

protected:
    void OnWake() override;  // begins with a fresh profile
    void OnStart() override;
    void OnUpdate() override;
    void OnPaused(bool paused) override
    {
        if (paused) SaveIfCan();
    }
    void OnQuit() override { SaveIfCan(); }

private:
    Routine KeepSaving();
    static bool IsWritable();
    // Both raise UserDataIsNullException.
    static StoredUserData2 &Look();
    static StoredUserData2 &Live();  // to change it: it waits for the next save then
    static QString GeneratedNewUserID();
    static QString GeneratedNewUserPass();
};
