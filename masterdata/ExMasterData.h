#pragma once
#include "MasterData.h"
#include <QHash>
#include <optional>

class ExMasterData;
class PossItems;
struct StoredStateData;
using MasterRows = QList<ExMasterData *>;
using StateList = QList<std::shared_ptr<StoredStateData>>;

#define TEXT(name)                                                                                                     \
    const QString &name() const                                                                                        \
    {                                                                                                                  \
        static const MasterColumn column(#name);                                                                       \
        return GetString(column);                                                                                      \
    }
#define NUMBER(name)                                                                                                   \
    double name() const                                                                                                \
    {                                                                                                                  \
        static const MasterColumn column(#name);                                                                       \
        return GetNumber(column);                                                                                      \
    }
#define WHOLE(name)                                                                                                    \
    int name() const                                                                                                   \
    {                                                                                                                  \
        static const MasterColumn column(#name);                                                                       \
        return GetInt(column);                                                                                         \
    }
#define FLAG(name)                                                                                                     \
    bool name() const                                                                                                  \
    {                                                                                                                  \
        static const MasterColumn column(#name);                                                                       \
        return GetBool(column);                                                                                        \
    }

// A row of any designer table, with its cells as typed values, the rows it names, its time window, its conditions and
// the texts that screens show of it. Which table has which columns stands in tools/pack_data/Columns.cpp.
class ExMasterData : public MasterData {
public:
    ExMasterData();
    ~ExMasterData() override;
    QString ObsName() const;  // short name, else the name

    // ---- cells

    // clang-format off
    // names of other rows, pictures and sounds
    TEXT(ParentID) TEXT(BossID) TEXT(PossSkills) TEXT(BlankSkill) TEXT(SteelSkillID) TEXT(CaptureJob)
    TEXT(CaptureLegendArm) TEXT(MissionMasterID) TEXT(RewardMasterID) TEXT(WeaponIcon) TEXT(ArmorIcon)
    TEXT(MiscIcon) TEXT(BGM) TEXT(GainSE) TEXT(SlainSound) TEXT(BtnPrefab) TEXT(BannerPrefab) TEXT(MainPrefab)
    TEXT(DescURL)
    // keys, kinds and forms
    TEXT(ParamKey) TEXT(TriggerKey) TEXT(RewardType) TEXT(PriceType) TEXT(NoticeKey) TEXT(ItemType) TEXT(Platform)
    TEXT(StoreKey) TEXT(SuffixFormat) TEXT(EffectText) TEXT(EffectTextColor) TEXT(YesText) TEXT(NoText)
    // lists and dates
    TEXT(WeaponState) TEXT(ArmorState) TEXT(MiscState) TEXT(FoodState) TEXT(SecretState) TEXT(CondBody)
    TEXT(DataJson) TEXT(YesData) TEXT(NoData) TEXT(Rewards) TEXT(SpanFrom) TEXT(SpanTo)
    // read by no rule
    TEXT(ParamKey2) TEXT(Trigger) TEXT(TriggerType) TEXT(RoomStates) TEXT(TriggerCategory) TEXT(SkillDetailLv1)
    TEXT(SkillDetailLv2) TEXT(StartAt) TEXT(EndAt) TEXT(CondKey)

    // prices, amounts and scores
    NUMBER(Price) NUMBER(PriceAmount) NUMBER(SellPrice) NUMBER(Amount) NUMBER(RewardAmount) NUMBER(NeedTriggerValue)
    NUMBER(DefaultValue) NUMBER(ScoreRate) NUMBER(ScoreMax) NUMBER(Version) NUMBER(PriceEn) NUMBER(PriceLayer)
    NUMBER(NeedValue) NUMBER(CondValue)

    // where a thing belongs and comes up
    WHOLE(Rarity) WHOLE(Rank) WHOLE(JobCategory) WHOLE(SubJobCategory) WHOLE(PosCategory) WHOLE(ThisPos)
    WHOLE(DefaultRate) WHOLE(PosX) WHOLE(PosY) WHOLE(DefID)
    // fighters and skills
    WHOLE(BossFlg) WHOLE(BossColor) WHOLE(DefaultLevel) WHOLE(HP) WHOLE(DefShield) WHOLE(DefBarrier)
    WHOLE(ParamBase) WHOLE(DefaultLuck) WHOLE(Cooldown) WHOLE(CooldownLv1) WHOLE(CooldownLv2) WHOLE(UseBarrier)
    WHOLE(Power) WHOLE(ParamAtk) WHOLE(ParamDef) WHOLE(ParamExp) WHOLE(ParamDif)
    int OnceOnlyNum() const { return GetInt("OnceOnly"); }             // uses of a once-only skill
    // states: cap, values from which the tiers apply, strengths by tier
    WHOLE(MaxValue) WHOLE(NeedLevel1) WHOLE(NeedLevel2) WHOLE(LevelPower0) WHOLE(LevelPower1) WHOLE(LevelPower2)

    FLAG(IsDefault) FLAG(IsVisible) FLAG(ListVisible) FLAG(OnDict) FLAG(AllowPop) FLAG(UseOther) FLAG(ForVersus)
    FLAG(FillLater) FLAG(UseTurn) FLAG(UseInit) FLAG(AbsCooldown) FLAG(OnceOnly) FLAG(Repeatable) FLAG(CampItem)
    FLAG(Consumable) FLAG(UseForUser) FLAG(ForLearn) FLAG(ForAmulet) FLAG(IsGood) FLAG(UseValue) FLAG(UseLevel)
    FLAG(UseInEquip) FLAG(LevelRelated) FLAG(RarityRelated) FLAG(DoNotice) FLAG(UsePrefab) FLAG(UseCond)
        // clang-format on
        bool IsUnderDev() const
    {
        static const MasterColumn column("Dev");
        return GetBool(column);
    }

    // ---- rows that this one names; none for an empty cell or an ID that no row has

    ExMasterData *EnableSpan() const;
    ExMasterData *VisibleSpan() const;
    ExMasterData *ThisBossEnemy() const;
    ExMasterData *ThisParent() const;
    ExMasterData *SteelSkill() const;
    ExMasterData *CaptureLegendArmItem() const;
    MasterRows SeparatedMasterIDs(const MasterColumn &key) const;  // of a comma list; missing ones are skipped
    MasterRows SpecialEnemyInThisDungeon() const;
    MasterRows PossSkillData() const;  // one for each piece, none for a missing row

    // ---- list cells; raise JsonError for what is no list

    const QStringList &JsonStringList(const MasterColumn &key) const;
    const QList<QStringList> &JsonStringArrayList(const MasterColumn &key) const;  // each element split at its commas
    QHash<QString, int> JsonStrIntDictionary(const MasterColumn &key) const;
    QList<int> JsonIntSplitList(const MasterColumn &key) const;  // a plain comma list
    QList<std::shared_ptr<ExMasterData>> ThisRewards() const;
    QString Json() const;

    QString EquipIcon(int slot) const;  // 0 weapon, 1 armour, 2 accessory
    static QString EquipIconForCapture(int slot);

    // ---- time windows: SpanFrom <= server time <= SpanTo

    static bool SpanCheck(const ExMasterData *span);  // no span row: open; unreadable dates: closed
    bool IsActiveNow() const;
    bool IsVisibleNow() const;
    DateTime ThisSpanFrom() const;  // of a span row; the smallest date when empty
    DateTime ThisSpanTo() const;
    DateTime UniversalSpanTo() const;  // the largest date when unreadable

    // ---- conditions: all elements of the cell must hold; they are tested in order up to the first that fails

    bool IsInCond(const MasterColumn &key) const;
    bool IsViewCond() const;
    void CheckValidCond(const MasterColumn &key) const;  // raises for a cell that can't be read

    // ---- states that the row grants; a key without an effect row raises

    StateList EquipStateIn(int slot) const;  // 0 weapon, 1 armour, 2 accessory, 3 hidden
    StateList MiscStateIn() const;
    StateList EnemyStateIn() const;
    StateList FoodStateIn() const;
    StateList SecretStateIn() const;
    std::shared_ptr<StoredStateData> StateFromThis() const;  // of a lab part or effect row
    int LeveledCurrentValue(double level) const;             // LevelPower of the tier that the level reaches
    int LeveledCurrentValueTotal(double level) const;        // of all tiers up to it

    // ---- skills: their nodes in order, and what is said about them

    const MasterRows &SkillDetailByJson() const;
    const MasterRows &SkillDetailLv1ByJson() const;
    const MasterRows &SkillDetailLv2ByJson() const;
    bool ContainSkillActionType(const QString &type) const;
    bool ContainSkillRelate(const QString &word) const;
    static QList<QHash<QString, QString>> GetSkNodeList(const MasterRows &nodes);
    QString SkillNodeDetailBodys() const;
    QString SkillDetailText() const;
    QString SkillDetailTextWithCooldown() const;
    QString SkillParamText() const;
    QString EffectDescLevel(int level, bool enabled) const;
    QString StateShortName() const;
    QString ColorForSkillCategoryInList() const;
    QString CategoryNameForSkillInList() const;

    // ---- jobs and contracts

    QString ListJobName() const;
    QString ListJobDesc() const;
    QString ListJobGuideParam() const;
    static QString GetParamBar(int value);  // 0 to 5
    QString GetFoodDesc() const;

    // ---- rewards and prices

    QString NewRewardBody(double count) const;
    QString NewRewardColor() const;
    QString NewRewardIconImage() const;
    static QString GetRewardIconImage(const QString &kind, const QString &rowID);
    QString GetGainNumStr(double number) const;
    QString NewPriceBody(double count) const;
    QString NewPriceIconImage() const;
    double CurrentPrice() const;  // with the discount that runs now
    bool UnderPriceSale() const;
    QString StrBodyDiscountNotification() const;

    double RewardCurrentPossessedNum() const;
    double RewardPurchaseMinNum() const;  // 1 while one more can be bought
    double RewardPurchaseMaxNum() const;  // in one purchase
    double RewardPurchaseTotalMaxNum() const;
    QString ShopItemHelpDesc() const;

    // ---- missions

    QString GetMissionDesc() const;
    QString GetMissionHeader() const;
    QString GetMissionTagIcons(bool sublist) const;
    QString GetMissionValueProgression(bool sublist) const;
    QString GetMissionValueRate() const;
    QString GetMissionListBody() const;
    QString GetMissionListFilterBody() const;
    QString GetMissionHelpDetail() const;
    QString GetMissionIcon() const;

    // ---- dungeons; a hunt draws its bosses, rooms and values from a seed

    double DungeonValue(const QString &key) const;
    PossItems AllDungeonValue(std::optional<int> seedOfRun = {}) const;  // without one: for who sets out now
    double ThisDungeonValueForHunt(int seed, const QString &key) const;
    PossItems ThisDungeonValueListForHunt(int seed) const;
    MasterRows RandomRoomState(int rank) const;
    MasterRows RandomFillRoomState() const;
    ExMasterData *GetEnemyByRankSeed(int rank, int seed) const;
    ExMasterData *Boss9F() const;
    ExMasterData *Boss10F() const;
    ExMasterData *Boss25F() const;
    ExMasterData *Boss100F() const;
    ExMasterData *CurrentEnemyBossForHunt(int seed, int floor) const;
    int RandomRoomStateForHunt(int seed) const;
    static MasterRows GetRandomRoomStatesForHuntList(int seed);
    int FillLaterRoomStateForHunt(int seed) const;
    static QString GetStrContentsInHuntDungeon(const ExMasterData *dungeon, int seed);
    static int GetSeedForHuntByGSSID(const QString &userID);

    struct Parsed;  // cells that are lists or dates, read once

private:
    Parsed &Cache() const;
    const MasterRows &NodesOf(int program) const;
    mutable std::unique_ptr<Parsed> parsed;
};

#undef TEXT
#undef NUMBER
#undef WHOLE
#undef FLAG
