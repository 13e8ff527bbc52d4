#include "BMQ.h"
#include "BrackwellCommonException.h"
#include "EffectRows.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "N.h"
#include "Random.h"
#include "Run.h"
#include "S.h"
#include "StoredCharaData.h"
#include "UserData.h"

using Equip = std::shared_ptr<StoredEquipData>;
using States = Records<StoredStateData>;

// ---- what the adventurer can have

QList<int> StoredCharaData::RandomContainedJobCategory() const
{
    const ExMasterData *job = ThisJob();
    return {job ? job->JobCategory() : 0, job ? job->SubJobCategory() : 0, N::Dice(0, 5)};
}

bool StoredCharaData::CanDropLegendary() const { return !CharaBattler->HasP("Cristic10"); }

bool StoredCharaData::CanHaveParams(int pos) const
{
    return !(pos == 0 && CharaBattler->HasP("EFJ00055")) && !CharaBattler->HasP("Infinitechance")  // Everything Counts
        && !CharaBattler->HasP("Jail");
}

// ---- level and rarity that a list of states gives an item

static double ScoreOf(const StateRecord &state) { return state->ThisEffect() ? state->ThisEffect()->ScoreRate() : 100; }

int StoredCharaData::StateCalcedItemLevel(int level, const States &states, bool rand)
{
    if (rand) level = std::max(N::RatedPer(level, N::Dice(80, 120)), 1);
    double rate = 100;
    for (const StateRecord &state : states) rate = N::RatedPer(rate, ScoreOf(state));
    return N::Int(level * rate / 100);
}

int StoredCharaData::StateCalcedItemRarity(const States &states, int min) const
{
    for (const StateRecord &state : states) min += ScoreOf(state) > 150 ? 2 : ScoreOf(state) > 100 ? 1 : 0;
    return LuckedRangingValue(std::clamp(min, 1, 5), 5, -1);
}

// Every state gets a value of its own, by the item's level and rarity.
void StoredCharaData::ScaleStates(const States &states, int level, int minrar) const
{
    for (const StateRecord &state : states) {
        const ExMasterData *effect = state->ThisEffect();
        const int itemLevel = StateCalcedItemLevel(level, states, true), rarity = StateCalcedItemRarity(states, minrar);
        if (!effect) continue;
        if (effect->LevelRelated())
            state->value = StoredBattlerData::LevelRatedValue(effect->DefaultValue(), itemLevel, 1);
        if (effect->RarityRelated()) state->value = effect->DefaultValue() * rarity;
    }
}

double StoredCharaData::NewStateValue(const ExMasterData &effect, double value) const
{
    if (effect.LevelRelated())
        return StoredBattlerData::LevelRatedValue(
            effect.DefaultValue(), N::Int(Random::Range(0.8, 1.6) * CharaBattler->Level()), 1);
    return effect.RarityRelated() ? effect.DefaultValue() * LuckedRangingValue(1, 5, -1) : value;
}

// The same for a state that is forged or refined: later and better.
double StoredCharaData::ForgedValue(const ExMasterData &effect, const States &states) const
{
    double value = effect.DefaultValue();
    if (effect.LevelRelated()) {
        const int level = CharaBattler->Level() + N::Dice(1, 6);
        value = StoredBattlerData::LevelRatedValue(value, StateCalcedItemLevel(level, states, true), 1);
    }
    return effect.RarityRelated() ? value * StateCalcedItemRarity(states, 2) : value;
}

// ---- parts of an item

static void AddState(StoredEquipData &item, const ExMasterData &effect, double value)
{
    auto state = std::make_shared<StoredStateData>();
    state->EffectID = effect.ID;
    state->ParamKey = effect.ParamKey();
    state->value = value;
    item.States.append(state);
}

States &StoredCharaData::SortedStateList(States &states)
{
    const auto order = [](const StateRecord &state) { return state->ThisEffect() ? state->ThisEffect()->Order() : 0; };
    std::stable_sort(
        states.begin(), states.end(), [&](const StateRecord &a, const StateRecord &b) { return order(a) < order(b); });
    return states;
}

void StoredCharaData::FillStates(StoredEquipData &item, int count, const QList<int> *categories, int slot) const
{
    while (item.States.size() < count) {
        const QList<int> among = categories ? *categories : RandomContainedJobCategory();
        const int rarity = LuckedRangingValue(1, 3, 35);
        const ExMasterData *effect = MasterQuery::RandomItemEffect(rarity, among, slot);
        if (!effect) return;
        AddState(item, *effect, effect->DefaultValue());
    }
}

Equip StoredCharaData::AddEquipQuality(const Equip &equip) const
{
    if (equip->States.size() > 4) return equip;
    const GameVariables &values = Masters::Values;
    const int quality = LuckedRangingValue(CharaBattler->HasP("Blacksmith") ? 2 : 1, 5, -1);
    const QString key = quality == 3 ? values.ParamKeyForHighQuality1
                      : quality == 4 ? values.ParamKeyForHighQuality2
                      : quality == 5 ? values.ParamKeyForHighQuality3
                                     : "";
    const ExMasterData *effect = key.isEmpty() ? nullptr : EffectRows::Row(key);
    if (effect) AddState(*equip, *effect, effect->DefaultValue());
    return equip;
}

Equip StoredCharaData::Finished(const Equip &item, int pos) const
{
    SortedStateList(item->States);
    if (!CanHaveParams(pos)) item->States.clear();
    item->ThisPos = pos;
    return item;
}

StoredCharaData::Find StoredCharaData::DrawFind(int minnum, int minrar) const
{
    Find find{LuckedRangingValue(minnum, 5, -1), LuckedRangingValue(minrar, 5, -1)};
    const double reroll = FreeReroll == 0 ? CharaBattler->PVal("EnpoweredReroll") : 0;
    if (reroll > 0) find.Count = 5;
    find.Rarity = std::clamp(find.Rarity + (reroll > 1) + (reroll > 2), 1, 5);
    return find;
}

int StoredCharaData::WithLooting(int count) const
{
    return CharaBattler->HasP("Looter") || ContainCurrentRoomState("RoomMine")
             ? std::max(count, Masters::Values.LooterParamNumMinLimit)
             : count;
}

// ---- new items

Equip StoredCharaData::OrdinaryEquip(const ExMasterData *job, int pos, int count, int minrar) const
{
    auto item = std::make_shared<StoredEquipData>();
    if (job) {
        item->DispImage = job->EquipIcon(pos);
        item->States = job->EquipStateIn(pos);
    }
    FillStates(*item, WithLooting(count), nullptr, pos);
    AddEquipQuality(item);
    ScaleStates(item->States, CharaBattler->Level(), minrar);
    return Finished(item, pos);
}

Equip StoredCharaData::CreateRandomNewEquip(int pos, int minnum, int minrar)
{
    const Find find = DrawFind(minnum, minrar);
    if (find.Rarity >= 5 && CanDropLegendary()) return CreateRandomLegendaryEquip(pos, "");
    const bool promised = LegendaryFloor > 0 && LegendaryFloor == CurrentFloor && LegendaryRoomMin > 0
                       && ProgressInFloor >= LegendaryRoomMin;
    if (promised && CanDropLegendary()) {
        LegendaryFloor = LegendaryRoomMin = -1;
        return CreateRandomLegendaryEquip(pos, "");
    }
    return OrdinaryEquip(ThisJob(), pos, find.Count, minrar);
}

Equip StoredCharaData::CreateRandomNewEquipByOtherJob(const ExMasterData *job, int pos, int minnum, int minrar)
{
    if (!job) return CreateRandomNewEquip(pos, minnum, minrar);
    const Find find = DrawFind(minnum, minrar);
    if (find.Rarity > 4 && CanDropLegendary()) return CreateRandomLegendaryEquip(pos, "");
    return OrdinaryEquip(job, pos, find.Count, minrar);
}

ExMasterData *StoredCharaData::RandomLegendaryArm(int pos, const QList<int> &categories)
{
    const auto pick = [&](bool anyCategory) {
        return Masters::GetOneByCond(
            "legendarm",
            [&](const ExMasterData *row) {
                return row->AllowPop() && row->ThisPos() == pos
                    && (anyCategory || categories.contains(row->JobCategory()));
            },
            true);
    };
    ExMasterData *arm = pick(false);
    return arm ? arm : pick(true);
}

Equip StoredCharaData::CreateRandomLegendaryEquip(int pos, const QString &laid)
{
    const ExMasterData *arm =
        laid.isEmpty() ? RandomLegendaryArm(pos, RandomContainedJobCategory()) : Masters::GetByID(laid);
    if (!arm)
        throw BrackwellCommonException(S::F("CreateRandomLegendaryEquip(pos: {0}, laid: {1}) has no item!", pos, laid));
    pos = arm->ThisPos();
    auto item = std::make_shared<StoredEquipData>();
    item->DispImage = arm->DispImage();
    item->States = arm->MiscStateIn();
    FillStates(*item, 5, nullptr, pos);
    ScaleStates(item->States, int(CharaBattler->Level() * 1.4f), 4);
    item->ByName = "\"" + arm->DispName() + "\"";
    item->IsLegend = true;
    item->ParentID = arm->ID;
    if (UserData::ThisData() && !IsPreview) {
        UserData::AddNewLegendary(arm->ID);
        UserData::AddAdventureLog({"LEGENDARY", arm->ID});
    }
    return Finished(item, pos);
}

Equip StoredCharaData::CreateNewEquipForCapture(const ExMasterData *enemy, int pos, int minnum, int minrar)
{
    if (const ExMasterData *arm = enemy->CaptureLegendArmItem(); arm && CanDropLegendary())
        return CreateRandomLegendaryEquip(pos, arm->ID);
    const int count = DrawFind(minnum, minrar).Count;
    auto item = std::make_shared<StoredEquipData>();
    item->DispImage = ExMasterData::EquipIconForCapture(pos);
    item->States = enemy->SecretStateIn();
    const int category = enemy->JobCategory();
    static constexpr ParamKey stats[] = {"STR", "DEX", "INT", "PIE"};
    if (category >= 1 && category <= 4)
        AddState(*item, *EffectRows::Row(stats[category - 1]), EffectRows::Row(stats[category - 1])->DefaultValue());
    const QList<int> categories{category};
    FillStates(*item, WithLooting(count), &categories, pos);
    AddEquipQuality(item);
    ScaleStates(item->States, CharaBattler->Level(), minrar);
    item->States = BMQ::Shuffled(item->States);  // equal ones stay so
    item->ByName = "\"*" + enemy->DispName() + "\"";
    return Finished(item, pos);
}

// ---- better copies of what the adventurer wears

static Equip CopyOf(const StoredEquipData &worn, int pos)
{
    const Equip copy = Json::DeepCopy(worn);
    copy->ThisPos = pos;
    return copy;
}

Equip StoredCharaData::CreateForgedEquip(int pos)
{
    const Equip worn = CharaBattler->Equips[pos];
    if (worn->States.size() > 4) return CreateRefinedEquip(pos);
    const Equip item = CopyOf(*worn, pos);
    if (const ExMasterData *effect = MasterQuery::RandomItemEffect(LuckedRangingValue(1, 3, 35), pos))
        AddState(*item, *effect, ForgedValue(*effect, item->States));
    return item;
}

Equip StoredCharaData::CreateRefinedEquip(int pos)
{
    const Equip item = CopyOf(*CharaBattler->Equips[pos], pos);
    for (const StateRecord &state : std::as_const(item->States))
        if (const ExMasterData *effect = state->ThisEffect())
            state->value = std::max(state->value, ForgedValue(*effect, item->States));
    return item;
}

// ---- skills, camp items, amulets, contracts, mods

int StoredCharaData::RarityOfPickup(int minr, int maxr) const
{
    const double reroll = FreeReroll == 0 ? CharaBattler->PVal("EnpoweredReroll") : 0;
    return LuckedRangingValue(minr, maxr, -1) + (reroll > 0) + (reroll > 1) + (reroll > 2);
}

ExMasterData *StoredCharaData::PickupRandomNewSkill(int minr, int maxr)
{
    int rarity = RarityOfPickup(minr, maxr);
    if (CharaBattler->HasP("Cristic10") && N::Dice() < EffectRows::LevelPower0("Cristic10")) ++rarity;
    return MasterQuery::GetRandomSkillPickup(std::clamp(rarity, 1, 4), RandomContainedJobCategory());
}

ExMasterData *StoredCharaData::PickupRandomNewCampitem(int minr, int maxr)
{
    return MasterQuery::GetRandomCampItemPickup(std::clamp(RarityOfPickup(minr, maxr), 1, 4));
}
ExMasterData *StoredCharaData::PickupRandomNewAmulet()
{
    return MasterQuery::GetRandomAmuletSkillPickup(LuckedRangingValue(1, 4, -1));
}

ExMasterData *StoredCharaData::PickupRandomNewRecipe()
{
    MasterRows recipes = MasterQuery::GetRandomDropContractList();
    const int rarity = LuckedRangingValue(1, 4, -1);
    recipes.removeIf([&](const ExMasterData *row) { return row->Rarity() != rarity; });
    return MasterQuery::GetRandomPick(recipes);
}

static bool Suits(const ExMasterData &mod, const ExMasterData &skill)
{
    StoredUsingSkillData modified;
    modified.SkillID = skill.ID;
    modified.SkillModID = mod.ID;
    return (mod.EffectText().isEmpty() || skill.DataJson().contains(mod.EffectText())) && modified.StatesCount();
}

ExMasterData *StoredCharaData::RandomSkillMod(const ExMasterData &skill)
{
    const int rank = LuckedRangingValue(1, 3, 40);
    return Masters::GetOneByCond(
        "skillmod",
        [&](const ExMasterData *row) {
            return row->Rank() == rank && row->IsActiveNow() && row->IsInCond("CondBody") && Suits(*row, skill);
        },
        true);
}

bool StoredCharaData::IsChangedSkills() const
{
    return IsChangedRoom()
        || (CharaBattler->HasP("Trialanderror") && N::Dice() < Masters::Values.SkillModRandomPopRateAdditional);
}

void StoredCharaData::AddLootEquippableGearsCommon(bool before)
{
    const char *found =
        CurrentThemedFloorParam() == "SkillOnly" ? Run::ROOM_TYPE_CORPSE_SKILL : Run::ROOM_TYPE_CORPSE_EQUIP;
    if (before) CurrentRoom->InsertEvent(found, 0);
    else CurrentRoom->AddEvent(found, 0);
}
