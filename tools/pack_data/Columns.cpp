#include "Columns.h"

using namespace Kind;

static const QList<Column> rewards{
    {"RewardType", Text},
    {"RewardMasterID", Text},
    {"RewardAmount", Number},
};
static const QList<Column> prices{
    {"PriceType", Text},
    {"Price", Number},
    {"PriceAmount", Number},
};

// clang-format off
static const QList<TableDescription> tables{
    {"adsgift", QList<Column>{{"Rank", Whole}} + rewards},
    {"amulet", {}},
    {"denemy", {{"ParentID", Id, "dungeon|=Hunt"}, {"Rank", Whole}, {"BossID", Id, "enemy"}}},
    {"discount", {
        {"RewardType", Text}, {"RewardMasterID", Number}, {"DoNotice", Flag}, {"NoticeKey", Text}, {"SpanTo", Date}}},
    {"droomstate", {{"ParentID", Id, "dungeon|theme|=Hunt"}, {"BossID", Id, "roomstate"}, {"FillLater", Flag}}},
    {"dungeon", {
        {"Rank", Whole}, {"DefaultLuck", Whole}, {"ScoreRate", Number}, {"ScoreMax", Number},
        {"DataJson", Values, "dungeon value"}, {"Fthemes", Ids, "theme"}, {"EnemyIDs", Ids, "enemy"},
        {"ListVisible", Flag}, {"ForVersus", Flag}, {"PosX", Whole}, {"PosY", Whole}, {"MiscIcon", Icon},
        {"ArmorIcon", Picture}, {"BGM", Sound}, {"EffectTextColor", Colour}, {"Image", Icon}}},
    {"efact", {
        {"Type", Word, "efact"}, {"ParentID", Id, "effect"}, {"StateCond", StateConditions}, {"SkillID", Id, "skill"}}},
    {"skmodact", {
        {"Type", Word, "skmodact"}, {"ParentID", Id, "skillmod"}, {"StateCond", StateConditions},
        {"SkillID", Id, "skill"}}},
    {"efcalcer", {
        {"Type", Word, "efcalcer"}, {"ParentID", Id, "effect"}, {"StateCond", StateConditions},
        {"ParamKey", Word, "calculation"}, {"Relate", Word, "calculation basis"}, {"Power", Number}}},
    {"skmcalc", {
        {"Type", Word, "skmcalc"}, {"ParentID", Id, "skillmod"}, {"StateCond", StateConditions},
        {"ParamKey", Word, "calculation"}, {"Relate", Word, "calculation basis"}, {"Power", Number}}},
    {"effect", {
        {"ParamKey", Text}, {"MaxValue", Whole}, {"IsVisible", Flag}, {"IsGood", Flag}, {"UseLevel", Flag},
        {"NeedLevel1", Whole}, {"NeedLevel2", Whole}, {"LevelPower0", Whole}, {"LevelPower1", Whole},
        {"LevelPower2", Whole}, {"UseValue", Flag}, {"SuffixFormat", Text}, {"EffectTextColor", Colour},
        {"DefaultValue", Number}, {"LevelRelated", Flag}, {"RarityRelated", Flag}, {"ScoreRate", Number},
        {"UseInEquip", Flag}, {"AllowPop", Flag}, {"Rarity", Whole}, {"JobCategory", Whole}, {"PosCategory", Whole},
        {"GainSE", Sound}, {"Image", Icon}, {"MiscIcon", Picture}}},
    {"enemy", {
        {"Rank", Whole}, {"BossFlg", Whole}, {"BossColor", Whole}, {"AllowPop", Flag}, {"HP", Whole},
        {"DefaultLevel", Whole}, {"ParamBase", Whole}, {"DefShield", Whole}, {"DefBarrier", Whole},
        {"PossSkills", Ids, "skill"}, {"MiscState", States}, {"SecretState", States}, {"CaptureJob", Id, "job"},
        {"CaptureLegendArm", Id, "legendarm"}, {"SteelSkillID", Id, "skill"}, {"JobCategory", Whole},
        {"Image", Picture}, {"BGM", Sound}, {"SlainSound", Sound}, {"OnDict", Flag}, {"Version", Number}}},
    {"enemymod", {{"MiscState", States}, {"HP", Whole}, {"ScoreRate", Number}, {"ParamBase", Whole}}},
    {"error", {{"ParamKey", TextKey}}},
    {"eventscene", {
        {"Image", Picture}, {"YesText", TextKey}, {"NoText", TextKey}, {"YesData", Actions}, {"NoData", Actions},
        {"Rarity", Whole}}},
    {"food", {
        {"FoodState", States}, {"Rarity", Whole}, {"Cooldown", Whole}, {"Price", Number}, {"SellPrice", Number},
        {"OnDict", Flag}, {"Image", Icon}}},
    {"freecurrency", {{"ParamKey", Text}, {"Image", Icon}}},
    {"job", QList<Column>{
        {"IsDefault", Flag}, {"IsVisible", Flag}, {"UseOther", Flag}, {"Rarity", Whole}, {"Version", Number},
        {"PossSkills", Ids, "skill"}, {"BlankSkill", Id, "skill"}, {"WeaponState", States}, {"ArmorState", States},
        {"MiscState", States}, {"SecretState", States}, {"JobCategory", Whole}, {"SubJobCategory", Whole},
        {"SlainSound", Sound}, {"Image", Picture}, {"WeaponIcon", Icon}, {"ArmorIcon", Icon}, {"MiscIcon", Icon},
        {"ParamAtk", Whole}, {"ParamDef", Whole}, {"ParamExp", Whole}, {"ParamDif", Whole}} + prices},
    {"jobskin", QList<Column>{{"ParentID", Id, "job"}, {"Image", Picture}, {"SlainSound", Sound}} + prices},
    {"lab", QList<Column>{
        {"ParamKey", Key}, {"DefaultValue", Number}, {"Rarity", Whole}, {"AllowPop", Flag}, {"JobCategory", Whole},
        {"Rank", Whole}, {"SellPrice", Number}} + prices},
    {"league", {
        {"Visible", Id, "span"}, {"Image", Picture}, {"ParamKey", Text}, {"ParamKey2", Text}, {"Version", Whole}}},
    {"legendarm", {
        {"ThisPos", Whole}, {"JobCategory", Whole}, {"AllowPop", Flag}, {"Image", Icon}, {"MiscState", States}}},
    {"mission", QList<Column>{
        {"ParentID", Id, "season|=Main|=Daily|=Weekly|=CharaSub"}, {"Rarity", Whole}, {"TriggerKey", Text},
        {"NeedTriggerValue", Number}, {"Repeatable", Flag}, {"OnceOnly", Flag}, {"MissionMasterID", Text},
        {"ViewCond", Conditions}} + rewards},
    {"newsprefab", {{"BtnPrefab", Text}, {"MainPrefab", Document}, {"Version", Whole}}},
    {"roomstate", {
        {"ParamKey", Word, "room state"}, {"Rank", Whole}, {"DefaultRate", Whole}, {"ScoreRate", Number},
        {"Image", Icon}}},
    {"season", {
        {"Visible", Id, "span"}, {"ForVersus", Flag}, {"Image", Picture}, {"MainPrefab", Document},
        {"BannerPrefab", Text}, {"BtnPrefab", Text}, {"DescURL", Text}, {"ParamKey", Text}}},
    {"shopitem", QList<Column>{
        {"ParentID", Word, "tag shopitem"}, {"Repeatable", Flag}, {"SpanTo", Date},
        {"Image", Icon}} + rewards + prices},
    {"skill", {
        {"Cooldown", Whole}, {"CooldownLv1", Whole}, {"CooldownLv2", Whole}, {"AbsCooldown", Flag}, {"UseTurn", Flag},
        {"UseInit", Flag}, {"UseBarrier", Whole}, {"OnceOnly", Number}, {"NeedLevel1", Whole}, {"NeedLevel2", Whole},
        {"Rarity", Whole}, {"JobCategory", Whole}, {"CampItem", Flag}, {"Consumable", Flag}, {"ForAmulet", Flag},
        {"ForLearn", Flag}, {"UseForUser", Flag}, {"OnDict", Flag}, {"Price", Number}, {"SellPrice", Number},
        {"SlainSound", Sound}, {"Image", Icon}, {"DataJson", Text}, {"Version", Number}}},
    {"skillmod", {{"ParamKey", Word, "skill mod"}, {"Power", Whole}, {"Rank", Whole}, {"EffectText", Text}}},
    {"sknode", {
        {"ParentID", Id, "skill"}, {"ParamKey", Word, "program"}, {"Type", Text}, {"Relate", Word, "relate|parameter"},
        {"Power", Whole}, {"Effect", Key}, {"Option", Word, "option"}, {"Accuracy", Number}, {"Turn", Whole},
        {"Floor", Whole}}},
    {"soulstone", {
        {"Platform", Text}, {"StoreKey", Text}, {"DefID", Whole}, {"ItemType", Text}, {"Amount", Number},
        {"Price", Number}, {"OnceOnly", Flag}, {"Image", Icon}}},
    {"span", {{"SpanFrom", Date}, {"SpanTo", Date}}},
    {"spreadcurse", {{"ParamKey", Word, "burden"}, {"ScoreRate", Number}, {"Image", Icon}}},
    {"theme", {
        {"ParamKey", Word, "theme"}, {"Rarity", Whole}, {"Rank", Whole}, {"EffectTextColor", Colour},
        {"LevelPower0", Whole}, {"LevelPower1", Whole}}},
    {"townsfolk", {
        {"Whisper", Text}, {"WhisperJa", Text}, {"SyndicatePost", Text}, {"SyndicatePostJa", Text},
        {"Name", Text}, {"NameJa", Text}, {"Epitaph", Text}, {"EpitaphJa", Text}, {"JobID", Id, "job"},
        {"UnionID", Id, "union"}, {"DungeonID", Id, "dungeon"}, {"Floor", Whole}, {"Level", Whole},
        {"SlayerID", Id, "enemy"}, {"Score", Whole}, {"VersusScore", Whole}, {"ClearPoints", Whole}}},
    {"union", {{"Image", Icon}, {"ParamKey", Text}, {"Version", Whole}}},
};
// clang-format on

const QList<TableDescription> &TableDescription::All() { return tables; }

const TableDescription *TableDescription::Of(const QString &table)
{
    for (const TableDescription &each : tables)
        if (each.Name == table) return &each;
    return nullptr;
}

const Column *TableDescription::Find(const QString &column) const
{
    static const QList<Column> shared{
        {"ID", Text},
        {"Order", Number},
        {"Tag", Tags},
        {"Enable", Id, "span"},
        {"CondBody", Conditions},
    };
    static const Column map{"CondBody", ConditionMap}, note{"Note", Text};
    if (IsSmall(Name) && column == map.Name) return &map;
    for (const Column &each : Columns)
        if (each.Name == column) return &each;
    for (const Column &each : shared)
        if (each.Name == column) return &each;
    const bool ownText = (column.startsWith("Name") || column.startsWith("Desc")) && column.size() > 4;
    return ownText || column == "Note" ? &note : nullptr;
}
