#include "BattlerPanel.h"
#include "BrackwellCommonException.h"
#include "EffectRows.h"
#include "L.h"
#include "Masters.h"
#include "N.h"
#include "Run.h"
#include "S.h"
#include "StateConditions.h"
#include "StoredBattlerData.h"
#include "StoredCharaData.h"

// ---- what parameters bring with them

namespace {

struct Grant {
    ParamKey Key;
    double Amount = 0;
};
struct Derivation {
    Grant Always = {}, Level1 = {}, Level2 = {};
};  // from NeedLevel1 on, from NeedLevel2 on

// clang-format off
const Cases<ParamKey, Derivation> derivations{
    {"Mirror", {.Always = {"Mirror2", 1}}},
    {"Penetrate", {.Always = {"Penetrate2", 25}}},
    {"juggernaut", {.Always = {"juggernaut2", 50}}},
    {"Firststrike", {.Always = {"Firststrike2", 50}}},
    {"Hiddenblade", {.Always = {"Hiddenblade2", 25}}},
    {"Archeology", {.Always = {"Luck", 100}}},
    {"Exploration", {{}, {"Luck", 10}, {"Luck", 10}}},
    {"Vitality", {{}, {"MaxHPRate", 10}, {"MaxHPRate", 15}}},
    {"HPBoost", {{}, {"MaxHPRate", 10}, {"MaxHPRate", 15}}},
    {"BloodArmor", {{}, {"MaxHPRate", 10}, {"MaxHPRate", 15}}},
    {"Through", {{}, {"Avoid", 15}, {"Avoid", 15}}},
    {"Idaten", {{}, {"Avoid", 15}, {}}},
    {"Endure", {{}, {"DamageReduce", 15}, {"DamageReduce", 15}}},
    {"Plating", {{}, {"Resistance", 25}, {"DamageReduce", 15}}},
    {"Alert", {{}, {"DamageReduce", 10}, {"DamageReduce", 10}}},
    {"AvoidTrap", {{}, {"Resistance", 25}, {"Resistance", 25}}},
    {"Willpower", {{}, {"Resistance", 25}, {"Resistance", 25}}},
    {"Scout", {{}, {"Firststrike2", 25}, {"Firststrike2", 25}}},
    {"Observation", {{}, {"PowerRate", 25}, {"Penetrate2", 25}}},
    {"Squirrelly", {{}, {"Experience", 25}, {"Experience", 25}}},
    {"Mindful", {{}, {"Experience", 25}, {"Experience", 25}}},
    {"Roadofthorns", {{}, {"Experience", 25}, {}}},
    {"Sniper", {{}, {"Critical", 25}, {}}},
    {"CostofPower", {{}, {"Critical", 25}, {}}},
    {"Technique", {{}, {"Accuracy", 25}, {"Accuracy", 25}}},
    {"Infravision", {{}, {"Accuracy", 25}, {"Accuracy", 25}}},
    {"Tracking", {{}, {"Accuracy", 25}, {"Accuracy", 25}}},
    {"Burstheal", {{}, {"Heal", 50}, {"Heal", 50}}},
    {"Nofaith", {{}, {"Heal", 50}, {"Heal", 50}}},
    {"Overheal", {{}, {"Heal", 50}, {"Heal", 50}}},
    {"Oneshotaim", {{}, {"Sniping", 50}, {}}},
    {"Fullcharge", {{}, {"Sniping", 50}, {"Sniping", 50}}},
    {"Mirror2", {{}, {"ReflectRate", 25}, {"ReflectRate", 25}}},
    {"Livewhiledeath", {{}, {"Guts", 1}, {"Guts", 1}}},
    {"Spreadbarrier", {{}, {"Barrier", 1}, {"Barrier", 2}}},
    {"ReactiveShield", {{}, {"ShieldRate", 25}, {"ShieldRate", 25}}},
    {"Spiritbody", {{}, {"Barrier", 1}, {"ShieldRate", 25}}},
};
// clang-format on

// Amounts that stand in the row itself.
Derivation DerivationOf(const EffectRow &effect, double value)
{
    const ExMasterData &row = *effect.Master;
    if (effect.Key == "FengShui") return {.Always = {"Luck", double(row.LeveledCurrentValueTotal(int(value)))}};
    if (effect.Key == "ShieldBoost" || effect.Key == "DetachShield")
        return {{}, {"ShieldRate", double(row.LevelPower1())}, {"ShieldRate", double(row.LevelPower2())}};
    return derivations.Find(effect.Key);
}

}

// ---- the effective list

void StoredBattlerData::AddEffective(const EffectRow &effect, double value)
{
    if (StoredStateData *held = effective.ByEffect.Find(quint64(&effect))) {
        held->value = std::min(held->value + value, effect.MaxValue);
        return;
    }
    auto state = std::make_shared<StoredStateData>();
    state->EffectID = effect.Master->ID;
    state->ParamKey = effect.Master->ParamKey();
    state->value = std::min(value, effect.MaxValue);
    CurrentParamList.append(state);
    effective.Rows.push_back(&effect);
    effective.ByEffect.Add(quint64(&effect), state.get());
    effective.ByKey.Add(effect.Key.Hash(), state.get());
    effective.List = CurrentParamList.constData();
    effective.Size = CurrentParamList.size();
}

void StoredBattlerData::AddEffective(ParamKey key, double value)
{
    const EffectRow *effect = value > 0 ? EffectRows::ByKey(key) : nullptr;
    if (effect) AddEffective(*effect, value);
}

void StoredBattlerData::AddEffective(const Records<StoredStateData> &states)
{
    for (const StateRecord &state : states)
        if (const EffectRow *effect = state->value > 0 ? EffectRows::ByID(state->EffectID) : nullptr)
            AddEffective(*effect, state->value);
}

void StoredBattlerData::AddDerivedParams()
{
    std::vector<std::pair<const EffectRow *, double>> sources;  // what is added here brings nothing further
    sources.reserve(effective.Rows.size());
    for (size_t i = 0; i < effective.Rows.size(); ++i)
        sources.emplace_back(effective.Rows[i], CurrentParamList[i]->value);
    for (const auto &[effect, value] : sources) {
        const Derivation derived = DerivationOf(*effect, value);
        AddEffective(derived.Always.Key, derived.Always.Amount);
        if (value >= effect->Master->NeedLevel1()) AddEffective(derived.Level1.Key, derived.Level1.Amount);
        if (value >= effect->Master->NeedLevel2()) AddEffective(derived.Level2.Key, derived.Level2.Amount);
    }
}

// Of several states with one key the first in the list counts.
void StoredBattlerData::IndexParams() const
{
    effective.ByKey.Clear();
    for (const StateRecord &state : CurrentParamList) effective.ByKey.Add(state->Key().Hash(), state.get());
    effective.List = CurrentParamList.constData();
    effective.Size = CurrentParamList.size();
}

void StoredBattlerData::SetCurrentParamList()
{
    CurrentParamList.clear();
    effective.ByKey.Clear();
    effective.ByEffect.Clear();
    effective.Rows.clear();
    AddEffective(FoodParamList);
    AddEffective(TempParamList);
    AddEffective(EquipParamList);
    if (HasP("EFJ00055")) AddEffective(EquipParamList);  // equipment counts twice
    if (Run::InRoom("RoomStone")) AddEffective("Evileye", Masters::Values.RoomStateStoneEffectValue);
    AddDerivedParams();
    if (HasP("NewDoor")) {
        AddEffective("LimitBreak", 99);
        AddEffective("Frenzy", 1);
    }
    if (HasCurse("FSP00015")) AddEffective("Bleed", 100);  // Won't Close
    if (!IsEnemy) SetPlayerMaxHP();

    // Hidden and inactive effects counted up to here; from now on their keys read 0.
    std::vector<std::pair<const EffectRow *, StateRecord>> shown;
    shown.reserve(effective.Rows.size());
    for (size_t i = 0; i < effective.Rows.size(); ++i)
        if (const EffectRow *effect = effective.Rows[i]; effect->IsVisible && effect->Master->IsActiveNow())
            shown.emplace_back(effect, CurrentParamList[i]);
    std::stable_sort(
        shown.begin(), shown.end(), [](const auto &a, const auto &b) { return a.first->Order < b.first->Order; });
    CurrentParamList.clear();
    effective.ByKey.Clear();
    for (auto &[effect, state] : shown) {
        effective.ByKey.Add(effect->Key.Hash(), state.get());
        CurrentParamList.append(std::move(state));
    }
    effective.List = CurrentParamList.constData();
    effective.Size = CurrentParamList.size();

    DieOfPetrification();
    SetVisualInstantly();
}

void StoredBattlerData::SetPlayerMaxHP()
{
    const double plain = level * 10 + 40;
    SetMaxHP(PVal("MaxHP") + plain);
    if (HasP("MaxHPPLv")) SetMaxHP(maxHP + LevelRatedValue(PVal("MaxHPPLv"), level));
    const double rate = PVal("MaxHPRate"), less = PVal("MaxHPDiv");
    if (rate != 0 || less != 0) SetMaxHP(N::Round((rate * (HasP("HPBoost") ? 2 : 1) - less + 100) * maxHP / 100));
    if (HasP("ShieldMaster")) SetMaxHP(plain);
    if (HasP("Cursedfamily")) SetMaxHP(maxHP * 0.5);
    if (HasP("Frenzy")) SetMaxHP(maxHP * 2);
    SetMaxHP(ValueLimit(maxHP, false, "HP"));
    SetMaxHP(N::Round(maxHP));
    if (HasP("Spiritbody")) SetMaxHP(1);
    if (hp > maxHP && !HasP("Overheal")) hp = maxHP;
}

void StoredBattlerData::DieOfPetrification()
{
    if (PVal("Petrify") >= 100 && hp > 0 && !NewStranger()) {
        SlayerCauseName = L::S("MasterName-EFS00031");
        hp = 0;
        if (StoredBattlerData *opponent = Opponent()) {
            // Till Death
            if (StoredCharaData::IsBossRoom(Run::CurrentChara->NewRecentRoomType()) && opponent->HasCurse("FSP00026")) {
                opponent->hp = 0;
                opponent->SlayerCauseName = L::S("MasterName-FSP00026");
            }
            if (opponent->HasP("EFJ00049")) opponent->PayBloodContract();  // Signed in Blood
        }
        BattleScreen::PlaySE("audio.petrify");
        GainFreeKeys(Run::BATTLER_PETRIFY_DEAD);
    }
    if (PVal("EF000187") >= 100) {  // End of Contract
        SlayerCauseName = L::S("MasterName-EF000187");
        hp = 0;
        BattleScreen::PlaySE("audio.petrify");
        GainFreeKeys(Run::BATTLER_PETRIFY_DEAD);
    }
}

void StoredBattlerData::PayBloodContract()
{
    const ExMasterData *due = AddFoodParam("EF000187", 1);  // End of Contract
    if (HasVisual()) AddPopupVisual(L::CL("+" + due->DispName(), "F00"), due->DispImage());
}

void StoredBattlerData::SetEquipParamList()
{
    EquipParamList.clear();
    for (const auto &item : std::as_const(Equips)) {
        for (const StateRecord &state : std::as_const(item->States)) {
            const auto same = std::find_if(EquipParamList.cbegin(), EquipParamList.cend(),
                [&](const StateRecord &held) { return held->EffectID == state->EffectID; });
            if (same != EquipParamList.cend()) {
                (*same)->value += state->value;
                continue;
            }
            auto copy = std::make_shared<StoredStateData>();
            copy->ParamKey = state->ParamKey;
            copy->EffectID = state->EffectID;
            copy->value = state->value;
            EquipParamList.append(copy);
        }
    }
}

// ---- reading

namespace {

// The four stats, with what takes their place and what blesses them.
struct Stat {
    ParamKey Key, ReadsMaxHP, ReadsShield, Blessing;
};
// clang-format off
constexpr Stat stats[] = {
    {"STR", "EFL00072", "", "BlessOfByakko"},  // All Heart
    {"DEX", "EFL00080", "", "BlessOfSeiryu"},  // Long Legs
    {"INT", "", "EFL00076", "BlessOfGenbu"},  // Sheltered Mind
    {"PIE", "", "EFL00084", "BlessOfSuzaku"},  // Faith in the Shield
};
// clang-format on

const Stat *StatOf(ParamKey key)
{
    for (const Stat &stat : stats)
        if (stat.Key == key) return &stat;
    return nullptr;
}

}

double StoredBattlerData::GetParamValue(ParamKey Key) const
{
    if (effective.List != CurrentParamList.constData() || effective.Size != CurrentParamList.size()) IndexParams();
    const StoredStateData *state = effective.ByKey.Find(Key.Hash());
    double value = state ? state->value : 0;
    if (const Stat *stat = StatOf(Key)) {
        if (HasP(stat->ReadsMaxHP)) return maxHP;
        if (HasP(stat->ReadsShield)) return shield;
        if (HasP(stat->Blessing)) value = N::GainedPer(value, double(EffectRows::LevelPower0(stat->Blessing)));
        if (HasP("BlessOfKouryu")) value = N::GainedPer(value, double(EffectRows::LevelPower0("BlessOfKouryu")));
        const ExMasterData *enemy = IsEnemy ? ThisEnemy() : nullptr;
        value += enemy ? LevelRatedValue(enemy->ParamBase(), level, enemy->DefaultLevel()) : level * 2 + 8;
        if (IsBoss && Run::CurrentChara && Run::CurrentChara->CurrentFloor <= 8)
            value *= Run::CurrentChara->CurrentFloor * 0.125;
    }
    return N::Round(value);
}

bool StoredBattlerData::OpponentHas(ParamKey key) const
{
    const StoredBattlerData *opponent = Opponent();
    return opponent && opponent->HasP(key);
}

bool StoredBattlerData::ReachesLevel1(ParamKey key) const
{
    const ExMasterData *row = EffectRows::Row(key);
    return row && PVal(key) >= row->NeedLevel1();
}

bool StoredBattlerData::ReachesLevel2(ParamKey key) const
{
    const ExMasterData *row = EffectRows::Row(key);
    return row && PVal(key) >= row->NeedLevel2();
}

int StoredBattlerData::Levels(ParamKey key) const
{
    return HasP(key) ? 1 + ReachesLevel1(key) + ReachesLevel2(key) : 0;
}

int StoredBattlerData::PPowByLv(ParamKey key, int def) const
{
    if (ReachesLevel2(key)) return EffectRows::LevelPower2(key);
    if (ReachesLevel1(key)) return EffectRows::LevelPower1(key);
    return HasP(key) ? EffectRows::LevelPower0(key) : def;
}

double StoredBattlerData::GetSpreadCurseValue(CurseKey key) const
{
    return IsEnemy || !Run::CurrentChara ? 0 : Run::CurrentChara->GetSpreadCurseValue(key);
}

double StoredBattlerData::GetBaseParamValue(ParamKey bkey) const
{
    struct Rates {
        ParamKey Stat, More, Less;
    };
    static constexpr Rates rates[] = {{"STR", "STRRate", "STRRed"}, {"DEX", "DEXRate", "DEXRed"},
        {"INT", "INTRate", "INTRed"}, {"PIE", "PIERate", "PIERed"}};
    double rate = 0;
    for (const Rates &of : rates)
        if (of.Stat == bkey) rate = std::max(PVal(of.More) - PVal(of.Less), -100.0);
    double power = N::Round(PVal(bkey) * (rate + 100) / 100);
    power += PVal("IncPower") - PVal("RedPower");
    if (HasP("IncPowerPLv")) power += LevelRatedValue(PVal("IncPowerPLv"), level);
    if (HasP("PowerRate")) power = N::Round(power * (PVal("PowerRate") + 100) / 100);
    if (HasP("Vainpraying")) power *= hp > maxHP * 0.5 ? 1.75 : hp < maxHP * 0.5 ? 0.5 : 1;
    if (HasP("RiseAndFall")) power *= shield > 0 ? 1.75 : 0.5;
    if (HasP("DarkPower") && barrier > 0) power *= barrier * 0.25 + 1;
    return N::Round(std::max(power, 1.0));
}

double StoredBattlerData::GetMaxBaseParamValue() const
{
    double greatest = 0;
    for (const Stat &stat : stats) greatest = std::max(greatest, GetBaseParamValue(stat.Key));
    return greatest;
}

bool StoredBattlerData::IsInCondForState(const ExMasterData *row) const
{
    using Conditions = StateConditions<StoredBattlerData>;
    // clang-format off
    static const Conditions conditions{
        {"HasP", [](const StoredBattlerData &fighter, ParamKey key, double number) { return fighter.HasP(key) == (number > 0); }},
        {"AnySkillHasState", [](const StoredBattlerData &fighter, ParamKey, double number) {
            return std::any_of(fighter.Skills.cbegin(), fighter.Skills.cend(), [](const HeldSkill &skill) { return skill->HasAnyState(); }) == (number > 0);
        }},
        {"UsingSkillHasState", [](const StoredBattlerData &fighter, ParamKey, double number) {
            return !fighter.LastUsedSkill || fighter.LastUsedSkill->HasAnyState() == (number > 0);
        }},
        {"Dice", &Conditions::Dice},
        {"!Dice", &Conditions::NotDice},
    };
    // clang-format on
    return conditions.Hold(row, *this);
}

// ---- states for the whole run

ExMasterData *StoredBattlerData::AddFoodParam(ParamKey Key, double value)
{
    const QString key = Key.Text();
    for (const StateRecord &state : std::as_const(FoodParamList)) {
        if (!state) throw BrackwellCommonException("FoodParamList contains null record! " + S::ToJson(FoodParamList));
        ExMasterData *effect = state->ParamKey == key ? state->ThisEffect() : nullptr;  // none for one of older tables
        if (!effect) continue;
        state->value += value;
        return effect;
    }
    ExMasterData *effect = EffectRows::Row(Key);
    if (!effect) throw BrackwellCommonException("No master! @" + key);
    auto state = std::make_shared<StoredStateData>();
    state->EffectID = effect->ID;
    state->ParamKey = key;
    state->value = value;
    FoodParamList.append(state);
    return effect;
}

void StoredBattlerData::RemoveFoodParam(ParamKey Key)
{
    FoodParamList.removeIf([key = Key.Text()](const StateRecord &state) { return state->ParamKey == key; });
    SetCurrentParamList();
}

double StoredBattlerData::FoodVal(ParamKey Key) const
{
    const QString key = Key.Text();
    for (const StateRecord &state : FoodParamList)
        if (state->ParamKey == key) return state->value;
    return 0;
}

Records<StoredStateData> StoredBattlerData::SortedFoodParamList() const
{
    Records<StoredStateData> merged;
    const auto find = [&](const QString &key) {
        return std::find_if(
            merged.cbegin(), merged.cend(), [&](const StateRecord &held) { return held->ParamKey == key; });
    };
    for (const StateRecord &state : FoodParamList) {
        const ExMasterData *effect = state->ThisEffect();
        if (!effect || !effect->UseValue()) continue;
        if (const auto same = find(state->ParamKey); same != merged.cend()) (*same)->value += state->value;
        else merged.append(state->CopyThis());
    }
    for (const StateRecord &state : FoodParamList) {
        const ExMasterData *effect = state->ThisEffect();
        if (effect && !effect->UseValue() && find(state->ParamKey) == merged.cend()) merged.append(state);
    }
    return merged;
}
