#pragma once
#include "PossItems.h"
#include "SimpleNumberSet.h"
#include "StoredCharaStatisticData.h"
#include "StoredRoomData.h"
#include "StoredTriggeredMasterData.h"

struct ServerStoredRankingData;
struct StoredContractData;
struct m_union;

// One line of an adventurer's battle log.
struct StoredBattleLogData : StoredData {
    QString Title, Body;
    bool IsBlank = false;  // a separator between battles
    RECORD
};

// One adventurer and the run it is on. The save holds one for each; the one being played is the very object in the
// roster. One .cpp for each topic.
struct StoredCharaData : UniqueStoredData, std::enable_shared_from_this<StoredCharaData> {
    struct StoredCharaLogRowData {
        int EventKey = 0;  // 0 enemy slain, 1 slain by this enemy, 2 floor entered
        QString MasterID;
        int MasterNo = 0;
        RECORD

        static std::shared_ptr<StoredCharaLogRowData> NewInstance(int key, const QString &masterID, int number);
        QString CharaLogBody() const;  // "" for a row that names nothing
    };

    QString CharaID, ByName, DispImage, ParentUserID, ParentUnionID;
    int CurrentFloor = 1;
    double CurrentScore = 0;
    double CurrentBossRate = 0;  // percent
    int ProgressSum = 0;         // rooms moved in the run
    int ProgressInFloor = 0;
    int CurrentFloorFreqState = 0;  // `Order` of a "roomstate" row
    std::shared_ptr<MasterID> CurrentFloorTheme;
    int FreeReroll = 0, CostedReroll = 0;       // left in the current room
    QList<int> MiasmaColors{0, 0, 0, 0, 0, 0};  // visits by room colour
    std::shared_ptr<StoredBattlerData> CharaBattler;
    std::shared_ptr<StoredBattlerData> CurrentEnemyBattler;  // none outside battles
    QString RecentGainedItemTitle = "", RecentGainedItemIcon = "", RecentGainedItemName = "",
            RecentGainedItemCostHeader = "", RecentGainedItemCostBody = "", RecentGainedItemBody = "";
    int SeasonBossFloor = -1, SeasonBossRoomNum = -1;
    QString ThisSeasonID = "";
    int ProphetBossFloor = -1, ProphetBossRoomNum = -1;
    int LegendaryFloor = -1, LegendaryRoomMin = -1;
    int ThisDungeonTypes = 0;  // `Order` of the dungeon row
    int SeedForDungeon = 0;
    QString ThisScoreVersion = "Score-v1.1.3";
    PossItems SpreadCurses;
    QList<QString> KilledBossList;
    QString JobID = "";
    QString FoodID = "";  // `OpenKey` of the contract carried
    QString AmuletID = "";
    std::shared_ptr<StoredRoomData> CurrentRoom;
    QString LastMessage = "";
    std::shared_ptr<MasterID> LastLabParts;
    QString LastEncounterRoamerOpenKey = "";
    Records<StoredCharaLogRowData> CharaLogs;  // oldest first
    Records<StoredRoomData> ProgressRooms;     // two next rooms, then two after each of them
    QList<int> CorpsePos, EventPos;
    bool AfterProgress = false;  // a new floor has begun; its banner is still to be shown
    bool AlreadySendScore = false;
    bool CanRegisterScore = true;
    bool AlreadyVersusRegistered = false;
    Records<StoredBattleLogData> BattleLogList;  // newest first
    std::shared_ptr<StoredUsingSkillData> CampItem;
    StringSet AdvLog;
    std::shared_ptr<StoredCharaStatisticData> Statistic = std::make_shared<StoredCharaStatisticData>();
    SimpleNumberSet FreeVals;
    StringSet FreeKeys;
    StringSet FlrBossList;  // the run's order of floor bosses
    Records<StoredEquipData> CurrentShopItemList;
    StoredTriggeredMasterData SubMissions;
    bool IsTestingRandStatus = false;
    RECORD

    // ---- a new adventurer, ready for its first room (_Create)

    bool IsPreview = false;  // only looked at and never saved: the encyclopedia learns nothing from it

    void Init(const QString &name, const QString &jobID, const QString &contractKey, const QString &consumableID,
        const QString &amuletID, bool isHero = false);
    void AfterLoadOrInit() { SetFloorBossList(); }
    void AddSkill(const QString &skillID);  // one more; the player's encyclopedia learns it too
    void EnterFirstRoom();                  // in full health; draws the floors of this run's rare bosses and finds
    void SetSkin(const ExMasterData *skin);
    void Repair();  // after loading: a damaged record can be played on
    static std::shared_ptr<StoredCharaData> OfAnotherPlayer(
        const QString &packed);  // body of a ranking's entry; none when it is no adventurer

    ExMasterData *ThisJob() const;
    ExMasterData *ThisAmulet() const;
    std::shared_ptr<StoredContractData> ThisFood() const;  // the contract it carries; none when the player lost it
    const m_union *ThisUnion() const;

    // ---- new offers for the same find (_Rerolls)

    int LastRerollNum() const { return FreeReroll + CostedReroll; }
    int RerollSumNum() const;  // in each room
    int DefaultRerollNumFree() const;
    int DefaultRerollNumCosted() const;
    int CurrentRerollCost() const;  // soulstones

    // ---- views of the current room's recent event: written with the record, never read back. Without one they are
    // empty, and setting them does nothing.

    int CurrentRoomEventType() const;
    QString ChangingEquipJobID() const;
    QString ChangingSkillID() const;
    QString RecentSimpleEventImage() const;
    QString RecentSimpleEventBody() const;
    int ChangingEquipPos() const;
    int ChangingSkillPos() const;  // the same place
    void SetCurrentRoomEventType(int number);
    void SetChangingEquipJobID(const QString &jobID);
    void SetChangingSkillID(const QString &skillID);
    void SetRecentSimpleEventImage(const QString &image);
    void SetRecentSimpleEventBody(const QString &body);
    void SetChangingEquipPos(int pos);
    void SetChangingSkillPos(int pos) { SetChangingEquipPos(pos); }

    // ---- the room and the floor it is on (_Place)

    bool ContainCurrentRoomState(RoomKey key) const;  // false without a current room
    int CurrentAffectedRoomColor() const;             // 0 to 7; 0 with "FengShui"
    QString NewRecentRoomType() const;                // of the room's recent event; "", 0 and -1 without one
    int NewRecentRoomEventType() const;
    int NewRecentRoomPickingPos() const;
    static bool IsBossRoom(const QString &roomType);
    bool IsBossRoom() const { return IsBossRoom(NewRecentRoomType()); }
    void RemoveRecentEvent();
    void InsertRecentEvent(const QString &roomType);
    void AddLastEvent(const QString &roomType);
    ExMasterData *ThisDungeon() const;
    QString ThisDungeonID() const;                  // "" without one
    double ThisDungeonValue(DungeonKey key) const;  // 0 for a key that the dungeon doesn't have
    double ThisDungeonValueForHunt(const QString &key) const;
    ThemeKey CurrentThemedFloorParam() const;  // empty on floors without a theme
    double GetSpreadCurseValue(CurseKey key) const;
    bool ExistsSpreadCurse() const;  // carries any
    void AddSpreadCurseValue(const QString &key, double amount);
    void GainFreeKeys(const QString &key) { FreeKeys.Gain(key); }
    void LoseFreeKeys(const QString &key) { FreeKeys.Lose(key); }

    // ---- what it gains, by its luck and its perks (_Gains)

    int CurrentLuck() const;  // percent
    int LuckedRangingValue(
        int min, int max, int luck) const;        // from min on, one more for each lucky draw; -1: its own luck
    int GainedStone(double value) const;          // soulstones that the value becomes
    int GainedFod(int value) const;               // death fragments
    double GainSoulstoneByThisChara(double val);  // returns what really came in

    double CalcedGainScore(double score, bool ignoreFloor, bool isBoss) const;  // (_Score)
    void GainScore(double score);
    void AddScoreByCurrentEnemy(bool ignoreFloor, bool isBoss);
    void AddScoreFor100Boss() { AddScoreByCurrentEnemy(true, false); }
    bool IsOverForScorePerProgress() const;

    // ---- floors and their themes (_Floors)

    void GainCurrentFloor(int count);  // with what a new floor does to the adventurer
    void SetNewFloor();
    int CurrentFloorArea() const;  // by tens
    void SetNextThemedFloor();
    void CheckNextThemedFloor();
    ExMasterData *PickOneThemeFloor() const;  // none when no theme fits
    void SetFloorTheme(const ExMasterData *theme);
    void RemoveFloorTheme() { CurrentFloorTheme.reset(); }

    // ---- moving on (_Progress)

    void GoProgressRoom(int index);   // into that one of the rooms ahead; raises when there is none or no enemy for it
    int PickupThisRoomEvent() const;  // a number of the classic events (_Events)

    // ---- the rooms ahead (_Rooms)

    void ResetFloorRoomsData();  // a new floor with its first rooms
    void LayOutRoomsAhead();     // anew, both rows
    void CreateRoomsData();
    void SetProgressRoom(int range);  // adds the rooms of 1 or 2 steps ahead; raises with the step that failed
    int RandomRoomState() const;      // 0: none
    int FillLaterRoomState() const;
    int RandomRoomStateForHunt() const;  // both by the seed of its dungeon
    int FillLaterRoomStateForHunt() const;
    void SetprogressStep(const QString &step) { progressStep = step; }

    // ---- enemies (_Enemies)

    ExMasterData *CurrentEnemyNormal() const;  // each: none when no row fits
    ExMasterData *CurrentEnemySpecial() const;
    ExMasterData *CurrentEnemyBoss();
    ExMasterData *CurrentEnemyConquest();
    ExMasterData *CurrentEnemyDisastger();
    ExMasterData *CurrentEnemyProphet() const;
    ExMasterData *CurrentEnemySeasonBoss() const;
    ExMasterData *CurrentEnemyDungeonBoss() const;
    ExMasterData *CurrentEnemyBossForHunt(int floor) const;            // by the seed of its dungeon
    int GetCurrentEnemyLevel(float pdiv, float fmlt, int fmin) const;  // rooms a level; levels a floor, less fmin
    int CurrentEnemyLevelNormal() const;
    int CurrentEnemyLevelBoss() const;
    int CurrentEnemyLevelConquest() const;
    int CurrentEnemyLevelDisaster() const;  // prophets too
    int CurrentEnemyLevelElite() const;     // season bosses

    void SetCurrentEnemyBattlerCommon(const ExMasterData *enemy, int level, int score, bool isBoss);
    void SetCurrentEnemyBattlerNormal(const ExMasterData *enemy, double levelRate = 100);
    void SetCurrentEnemyBattlerProphet(const ExMasterData *enemy);
    void SetCurrentEnemyBattlerVersus();                   // of another player's character that is the enemy already
    void StirJealousy(StoredBattlerData &wanderer) const;  // one of the burdens makes them stronger
    void SetEnemyBattlerEffects(StoredBattlerData &fighter) const;
    void AfterSetEnemyBattleInit();  // once, when the enemy stands: both get ready for the first turn
    void SetEnemyBattlerForMod();
    bool IsChangedRoom() const;          // its enemy is changed; may draw
    int CurrentEnemyAppearRate() const;  // of 10,000
    void SetFloorBossList();

    // ---- equipment and skills to find (_Loot); new records, the caller's

    using Equip = std::shared_ptr<StoredEquipData>;

    Equip CreateRandomNewEquip(int pos, int minnum, int minrar);
    Equip CreateRandomNewEquipByOtherJob(const ExMasterData *job, int pos, int minnum, int minrar);
    Equip CreateRandomLegendaryEquip(int pos, const QString &laid);  // raises when there is none
    Equip CreateNewEquipForCapture(const ExMasterData *enemy, int pos, int minnum, int minrar);
    Equip CreateForgedEquip(int pos);
    Equip CreateRefinedEquip(int pos);
    Equip AddEquipQuality(const Equip &equip) const;
    static int StateCalcedItemLevel(int level, const Records<StoredStateData> &states, bool rand);
    int StateCalcedItemRarity(const Records<StoredStateData> &states, int min) const;
    static Records<StoredStateData> &SortedStateList(Records<StoredStateData> &states);
    static ExMasterData *RandomLegendaryArm(int pos, const QList<int> &categories);
    QList<int> RandomContainedJobCategory() const;
    double NewStateValue(
        const ExMasterData &effect, double value) const;  // drawn anew when level or rarity make it, else as it is
    bool CanHaveParams(int pos) const;
    bool CanDropLegendary() const;

    ExMasterData *PickupRandomNewSkill(int minr, int maxr);  // raises when no skill fits
    ExMasterData *PickupRandomNewSkillRare() { return PickupRandomNewSkill(3, 4); }
    ExMasterData *PickupRandomNewCampitem(int minr, int maxr);
    ExMasterData *PickupRandomNewAmulet();
    ExMasterData *PickupRandomNewRecipe();
    ExMasterData *RandomSkillMod(const ExMasterData &skill);
    bool IsChangedSkills() const;
    void AddLootEquippableGearsCommon(bool before);  // an event to loot, before or after those of the room

    // ---- what is written down of the run (_Logs)

    void AddStatisticValue(const QString &key, double amount);
    void SetMaxStatisticValue(const QString &key, double amount);
    void AddBattleLogList(const QString &title, const QString &body);
    void AddBlankBattleLogList();
    void SetBattleLogListMaxNum();
    void AddCharaLog(int key, const QString &masterID, int number);
    void AddAdventureLog(const QString &text);
    QString GetAllLogForDefeat() const;  // its numbers, as shown when it has fallen
    void AddSubMissions(const ExMasterData *mission);
    void AddSubQuestOnInit();  // those of its dungeon

    // ---- what others see of it (_Ranking)

    std::shared_ptr<ServerStoredRankingData> GetRankingData(const QString &key) const;
    QString GetCloneForRanknigData() const;  // the record as text, without what only its own run needs
    QString RankingSearchBody() const;
    QString RoamerScoreKey() const;
    QString RoamerScoreCategoryKey() const;  // where others find it as a wanderer
    double EquipsVal() const;                // of all states that it wears

private:
    void _GoProgressRoom_BeforePastTurn();
    void _GoProgressRoom_AfterPastTurn(int index);
    void _GoProgressRoom_AfterSetCurrentRoom(int index);
    void _GoProgressRoom_Battle();

    static std::shared_ptr<StoredEquipData> FirstEquip(const ExMasterData &job, int slot);
    std::shared_ptr<StoredUsingSkillData> NewSkill(const QString &skillID) const;
    void TakeAlong(const QString &skillID);
    void DrawSpecialFloors();
    int FreeRerollsByGuest() const;

    struct StepDraws;
    bool IsDeep() const;
    StepDraws DrawStep(int range);
    void SetStates(StoredRoomData &room, const ExMasterData &dungeon, const StepDraws &draws, int slot, int range);
    void SetProgressRoomStates1(StoredRoomData &room, int range);
    void SetProgressRoomStates2(StoredRoomData &room);
    void SetEvents(StoredRoomData &room, const StepDraws &draws, int slot);
    void SetFarRoom(StoredRoomData &room, int place);
    void SetProgressRoomOption(const std::shared_ptr<StoredRoomData> &room, int slot);
    QString BossKind() const;

    struct EnemyKind;
    ExMasterData *BossByColor(int bossFlg);
    void SetCurrentEnemyBattler(const ExMasterData *enemy, int level, int score, bool isBoss);
    void ApplyEnemyMod(const ExMasterData &mod);
    bool IsStruckFirst() const;
    void SetOwnShield();

    struct Find {
        int Count, Rarity;
    };  // states of an item, and how rare it is
    Find DrawFind(int minnum, int minrar) const;
    int WithLooting(int count) const;
    int RarityOfPickup(int minr, int maxr) const;
    void FillStates(StoredEquipData &item, int count, const QList<int> *categories, int slot) const;
    void ScaleStates(const Records<StoredStateData> &states, int level, int minrar) const;
    double ForgedValue(const ExMasterData &effect, const Records<StoredStateData> &states) const;
    Equip OrdinaryEquip(const ExMasterData *job, int pos, int count, int minrar) const;
    Equip Finished(const Equip &item, int pos) const;
    StoredRoomEventData *RecentEvent() const;
    QString progressStep;  // step of room generation reached, for its error text
};
