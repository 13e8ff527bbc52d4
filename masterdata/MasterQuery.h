#pragma once
#include "ExMasterData.h"
#include "N.h"
#include <QColor>
#include <tsl/ordered_map.h>

struct StoredLabPartsData;
struct StoredTriggeredMasterData;

// The named questions to the designer tables. Lists are sorted by "Order" and belong to the caller; "random" picks give
// each fitting row a draw 0..99 and take the smallest. No fitting row: none, or an empty list.
//
// "Active" is the time window of "Enable", "visible" that of "Visible"; conditions are those of "CondBody".
class MasterQuery {
public:
    // ---- picks and weighted draws

    template<class List> static auto GetRandomPick(const List &list)  // each as likely as the others
    {
        using Element = std::remove_cvref_t<decltype(list[0])>;
        return list.empty() ? Element{} : list[N::Dice(0, int(list.size()))];
    }
    static ExMasterData *DoGacha(const MasterRows &list, const MasterColumn &key);  // by the weight in the column
    // These two favour the first entry by one: with the weights 1 and 1 it always wins.
    static ExMasterData *DoGachaMaster(const MasterRows &list, const MasterColumn &key);
    template<class T> static T DoGacha(const tsl::ordered_map<T, int> &weights)
    {
        int sum = 0;
        for (const auto &[item, weight] : weights) sum += weight;
        int draw = N::Dice(0, sum);
        for (const auto &[item, weight] : weights)
            if ((draw -= weight) <= 0) return item;
        return weights.empty() ? T{} : weights.back().first;
    }
    static MasterRows GetTags(const QString &table, const QString &tag);

    // ---- seasons, versus, discounts

    static ExMasterData *CurrentSeasonEvent();        // visible, lowest Order, no versus
    static ExMasterData *CurrentSeasonEventInShop();  // the same by the active window
    static ExMasterData *RecentSeasonEvent();         // visible, highest Order, versus included
    static ExMasterData *RecentSeasonEventInShop();
    static ExMasterData *CurrentVersusEvent();
    static MasterRows IncomingSeasonEvents();
    static ExMasterData *GetCurrentDropSS();  // bonus on soulstones
    static bool IsAddedDropSS() { return GetCurrentDropSS() != nullptr; }
    static int GetCurrentDropSSAddRate();  // percent
    static int DropSoulstone(int amount);
    static ExMasterData *OpeRoomDiscount();
    static int CurrentOpeRoomPrice(int price);
    static MasterRows GetDiscountsIncomingForNotification();

    // ---- states and what they do at a moment

    static ExMasterData *GetParamByKey(const QString &key);  // the "effect" row of a ParamKey
    static ExMasterData *RandomItemEffect(int rarity, const QList<int> &categories, int slot);
    static ExMasterData *RandomItemEffect(int rarity, int slot);
    static ExMasterData *GetRandomJobPassive();
    static ExMasterData *GetRandomLegendaryPassive();
    static MasterRows GetEffectAction(const ExMasterData *effect);
    static MasterRows GetEffectCalcer(const ExMasterData *effect);
    static const MasterRows &GetEffectActionByActionTiming(const QString &timing);
    static const MasterRows &GetEffectCalcerByCalcPlace(const QString &place);
    static const MasterRows &GetSkillModActionByActionTiming(const QString &timing);
    static const MasterRows &GetSkillModCalcerByCalcPlace(const QString &place);

    // ---- skills, camp items, consumables; rarity -1 is any

    static MasterRows GetRandomSkillsPickup(int rarity, const QList<int> &categories);
    static ExMasterData *GetRandomSkillPickup(int rarity, const QList<int> &categories);  // raises when no skill fits
    static ExMasterData *GetRandomCampItemPickup(int rarity);
    static ExMasterData *GetRandomAmuletSkillPickup(int rarity);
    static MasterRows GetDictSkillList();
    static MasterRows GetDictEnemyList();
    static MasterRows GetAvailableConsumableList(int rarity);
    static MasterRows GetRandomConsumableList(int rarity);

    // ---- amulets and contracts; owned ones are left out when their IDs are given

    static MasterRows GetSkillForAmuletList();
    static MasterRows GetPopableAmuletList(const QStringList *owned = nullptr);
    static MasterRows GetRandomBoxAmuletList(const QStringList *owned = nullptr);
    static MasterRows GetRandomDropAmuletList(const QStringList *owned = nullptr);
    static MasterRows GetRandomDropContractList();
    static MasterRows GetRandomBoxContractList();

    // ---- jobs

    static ExMasterData *GetRandomJob();
    static QString GetRandomJobImage();
    static MasterRows GetSelectableJobs();  // for rankings
    static MasterRows SelectableJobs();     // for a new adventurer: offered or owned
    static MasterRows ActivatableJobSkins();
    static MasterRows GetSkinList(const ExMasterData *job);
    static MasterRows RandomJailJobList();
    static ExMasterData *RandomJailJob();
    static ExMasterData *RandomJailJob(int rarity);
    static ExMasterData *GetJobOriginalEnemy(const ExMasterData *job);

    // ---- lab parts; the seeded ones change with the game day

    static ExMasterData *GetLabPartsByKeyValue(const QString &key, double value);
    static ExMasterData *GetNewRandomLabByRank(int level);
    static ExMasterData *GetNewRandomLabByRank(int level, int seed);
    static MasterRows GetRandomLabsByRank(int level, int seed);
    static QString SeedKeyForRandomLab(int seed);
    static ExMasterData *GetNewRandomLabByPick(int difficulty);                  // level 1-4 by the adventurer's luck
    static ExMasterData *GetNewRandomLabByPickRare(int difficulty);              // 2-5
    static std::shared_ptr<StoredLabPartsData> GetNewRandomLabByDev(int level);  // out of the stock in the save

    // ---- rooms, scenes, floor themes, dungeons

    static MasterRows GetRandomRoomState(int floor);
    static ExMasterData *GetRoomStateByOrder(int number);
    static MasterRows GetDRoomStateList(const QString &parentID);
    static MasterRows GetDRoomStateSeededList(const QString &parentID, int count, int seed);
    static MasterRows GetDEnemyList(const QString &parentID, int rank);
    static MasterRows GetRandomEventScene();
    static MasterRows GetRandomEventSceneByRarity();
    static MasterRows GetAllAvailableFloorThemes(const ExMasterData *dungeon, int floor);
    static MasterRows GetAvailableDungeons();
    static MasterRows GetAllDungeons();  // also those whose conditions the player doesn't meet
    static QColor GetRoomBackColor(int color);
    static QColor GetRoomPointColor(int color);
    static QString GetRoomPointStr(int color);

    // ---- shop, currencies, missions, gifts

    static MasterRows GetShopItemsSeason();
    static ExMasterData *GetIAPRecordByIdx(int index);
    static ExMasterData *GetIAPRecordByDefID(int number);
    static ExMasterData *GetIAPRecordByStoreKey(const QString &key);
    static ExMasterData *GetFreeCurrencyByKey(const QString &key);
    static MasterRows AvailableCurrentFreeCurrency();
    static MasterRows FreeCurrencysForHuntRewards();
    static ExMasterData *GetFreeCurrencyForHuntRewards(int seed);
    static ExMasterData *GetRandomSubQuest(const StoredTriggeredMasterData *taken = nullptr);
    static MasterRows GetAllCharaSubQuest(const StoredTriggeredMasterData *taken = nullptr);
    static MasterRows AvailableWholeMissionList();
    static MasterRows AvailableSubQuestList();
    static ExMasterData *GetRandomAdsGift();
};
