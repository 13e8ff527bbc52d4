/*
 * Handles the timed states that lie on a single skill: adding, summing, ageing and removing them,
 * and what they do to power and health. PVal sums the running states of a key and stores the sum
 * in StockedPVals, so whatever changes States or their turns must call ClearStockedPVal.
 * PastTurnStates ages the states and sets off the effects of those that end, while WhenUsed gives
 * a copy with the states that will still be there at the next use.
 */
#include "BrackwellCommonException.h"
#include "EffectRows.h"
#include "N.h"
#include "StateConditions.h"
#include "StoredBattlerData.h"

// An unknown key throws, so callers can use the reference without a test.
static const ExMasterData &EffectOf(ParamKey key)
{
    if (const ExMasterData *effect = EffectRows::Row(key)) return *effect;
    throw BrackwellCommonException("Not exists State! @" + key.Text());
}

void StoredUsingSkillData::AddSkillState(ParamKey key, int value, int turns)
{
    // An immune skill returns before the key is looked at, so not even an unknown key throws then.
    if (CalcByActionTiming("IgnoreAil", 0) > 0) return;
    const ExMasterData &effect = EffectOf(key);
    if (!effect.HasTag("ForSkill")) throw BrackwellCommonException("This state is not for skill! @" + key.Text());
    ClearStockedPVal();
    for (const StateRecord &state : std::as_const(States)) {
        // States merge if both key and remaining turns agree: 10 and 5 for 3 turns each become one
        // state of 15, while 5 for 2 turns gets its own record and ends earlier.
        if (state->ParamKey != effect.ParamKey() || state->LastTurn != turns) continue;
        state->value += value;
        return;
    }
    auto state = std::make_shared<StoredStateData>();
    state->EffectID = effect.ID;
    state->ParamKey = effect.ParamKey();
    state->value = value;
    state->LastTurn = turns;
    state->MaxLastTurn = turns * 2;
    States.append(state);
}

// The key is checked before the stored sum is used, so an unknown one throws on each call. States
// with no turns left do not count, and the sum is held between 0 and the effect's maximum.
int StoredUsingSkillData::PVal(ParamKey key) const
{
    const ExMasterData &effect = EffectOf(key);
    const auto stocked = StockedPVals.constFind(key.Hash());
    if (stocked != StockedPVals.cend()) return *stocked;
    double sum = 0;
    for (const StateRecord &state : States)
        if (state->LastTurn > 0 && state->ParamKey == effect.ParamKey()) sum += state->value;
    return StockedPVals[key.Hash()] = N::Range(0, N::Int(sum), effect.MaxValue());
}

bool StoredUsingSkillData::HasGoodState() const
{
    return std::any_of(States.cbegin(), States.cend(), [](const StateRecord &state) { return state->IsGood(); });
}

bool StoredUsingSkillData::HasBadState() const
{
    return std::any_of(States.cbegin(), States.cend(), [](const StateRecord &state) { return !state->IsGood(); });
}

void StoredUsingSkillData::PastTurnStates(int turns)
{
    for (const StateRecord &state : std::as_const(States)) state->PastTurn(turns);
    // The ageing has changed which states count, so sums from before are stale when the losing
    // effects run.
    ClearStockedPVal();
    const Records<StoredStateData> held = States;  // losing one may change the list
    // The effects run while the ending states are still in the list; they are removed afterwards.
    for (const StateRecord &state : held)
        if (state->IsFinishingThisTurn()) DoAffectWhenLosingState(state->Key(), N::Int(state->value));
    States.removeIf([](const StateRecord &state) { return state->IsFinishingThisTurn(); });
    // Cleared again because a losing effect may have asked for a sum while the ended states were
    // still listed.
    ClearStockedPVal();
}

StoredUsingSkillData StoredUsingSkillData::WhenUsed() const
{
    // The copy has its own list but shares the state records. Taking entries out of it leaves this
    // skill's list alone, whereas changing a record would show in both.
    StoredUsingSkillData used = *this;
    // The stored sums were copied along and may include states that are about to be taken out.
    used.ClearStockedPVal();
    if (const StoredBattlerData *owner = Parent(); owner && HasAnyState())
        used.States.removeIf([turns = owner->TurnsUntilUse(*this)](
                                 const StateRecord &state) { return state->IsOverBeforeTheDeed(turns); });
    return used;
}

// Tells whether anything was removed. No losing effect is set off here, unlike in PastTurnStates.
bool StoredUsingSkillData::RemoveSpecificStates(ParamKey key)
{
    ClearStockedPVal();
    return States.removeIf([&](const StateRecord &state) { return state->Key() == key; }) > 0;
}

Records<StoredStateData> StoredUsingSkillData::CureAllStates()
{
    Records<StoredStateData> cured = States;
    // The two filters are exact opposites, so each state ends up either in the returned list or on
    // the skill.
    cured.removeIf([](const StateRecord &state) { return state->IsGood(); });
    States.removeIf([](const StateRecord &state) { return !state->IsGood(); });
    ClearStockedPVal();
    return cured;
}

// ---- what they do

int StoredUsingSkillData::PowerRateBySkillState() const
{
    // Mod and states are added up, not multiplied: a mod of 20 with a SkillPow- of 50 gives 100 +
    // 20 - 50 = 70.
    int rate = 100 + (ThisSkillMod() ? ThisSkillMod()->Power() : 0);
    if (HasAnyState()) rate += PVal("SkillPow+") - PVal("SkillPow-");
    return std::max(rate, 0);
}

int StoredUsingSkillData::PowerBySkillState(int base) const { return N::RatedPer(base, PowerRateBySkillState()); }

// Damage that waits on a skill only comes when its time is up before the skill is used again.
void StoredUsingSkillData::AfterUsingThis()
{
    if (!HasAnyState()) return;
    StoredBattlerData *owner = Parent();
    if (const int poison = PVal("SkillPoison"); poison > 0 && owner)
        owner->TakeDamageBecause("MasterName-EFSK0005", poison);
    // Using the skill in time cancels the waiting damage, because this removal does not go through
    // DoAffectWhenLosingState.
    if (HasP("SkillDelayDmg")) RemoveSpecificStates("SkillDelayDmg");
}

void StoredUsingSkillData::DoAffectWhenLosingState(ParamKey key, int value)
{
    StoredBattlerData *owner = Parent();
    // The damage is the value of the one state that ends, not the capped sum from PVal.
    if (owner && key == "SkillDelayDmg") owner->TakeDamageBecause("MasterName-EFSK0006", value);
}

// ---- conditions

bool StoredUsingSkillData::IsInCondForSkill(const ExMasterData *row) const
{
    using Skill = StoredUsingSkillData;
    using Conditions = StateConditions<Skill>;
    // clang-format off
    static const Conditions conditions{
        {"ParentHP=", [](const Skill &skill, ParamKey, double number) { return skill.Parent() && skill.Parent()->HP() == number; }},
        {"HasP", [](const Skill &skill, ParamKey key, double number) { return skill.HasP(key) == (number > 0); }},
        {"HasGoodP", [](const Skill &skill, ParamKey, double number) { return skill.HasGoodState() == (number > 0); }},
        {"HasBadP", [](const Skill &skill, ParamKey, double number) { return skill.HasBadState() == (number > 0); }},
        {"HasAnyP", [](const Skill &skill, ParamKey, double number) { return skill.HasAnyState() == (number > 0); }},
        {"Dice", &Conditions::Dice},
        {"!Dice", &Conditions::NotDice},
    };
    // clang-format on
    return conditions.Hold(row, *this);
}
