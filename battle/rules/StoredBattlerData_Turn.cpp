/*
 * Lets one turn pass for a fighter: cooldowns, shield regrowth, damage over time, healing, the
 * effects of rooms and states, and last the ageing of the states themselves. PastBattlerTurn sets
 * the order, and the two steps that need an opponent run only when there is one. ForeseenSkill
 * tries the same cooldown steps as AgeSkills on a substitute skill, through the shared helpers
 * HurriesOfSkills and HurrySkill, so a change to one must be made to the other. TurnsOfState
 * likewise serves both AgeStates and the forecast in IsOverAtNextAct.
 */
#include "EffectRows.h"
#include "ExMasterData.h"
#include "Masters.h"
#include "N.h"
#include "Run.h"
#include "StoredBattlerData.h"

// One of the fighter's turns passes. On the way through the dungeon, without an opponent, only skills and states age.

void StoredBattlerData::PastBattlerTurn()
{
    SetStackedActionCleared();
    AgeSkills();
    HurrySkills();
    if (HasOpponent()) {
        RegrowShieldAndQueuePoison();
        PassBattleTurn();
    }
    // Last, so that a state in its final turn still counts in the steps above.
    AgeStates();
}

// ---- skills

// How often two more turns pass for them.
int StoredBattlerData::HurriesOfSkills() const
{
    const bool allCooling =
        std::all_of(Skills.cbegin(), Skills.cend(), [](const HeldSkill &skill) { return skill->IsUnderCooldown(); });
    // Both conditions together give 2, which takes four more turns off a cooldown.
    return int(allCooling && HasP("Tonko")) + int(barrier >= 2 && HasP("ElementFocus"));
}

// Changes only the skill it is given, which lets ForeseenSkill call it on a substitute.
void StoredBattlerData::HurrySkill(StoredUsingSkillData &skill, int times) const
{
    for (int i = 0; i < times; ++i) ReduceCooldownToASkill(skill, 2, true, true);
    if (hp < maxHP * 0.35 && HasP("IsBossSpeed")) skill.ReduceCooldown(99, 0);
}

// In RoomSilent neither the cooldowns nor the states on skills move with the turn.
static int TurnOfSkills() { return Run::InRoom("RoomSilent") ? 0 : 1; }

void StoredBattlerData::AgeSkills()
{
    // Counted before ElementFocus pays its 2 barrier below; afterwards a fighter with 2 or 3 would
    // no longer qualify.
    const int hurries = HurriesOfSkills(), turn = TurnOfSkills();
    if (barrier >= 2 && HasP("ElementFocus")) {
        barrier -= 2;
        SetHPVisual();
    }
    const auto held = Skills;  // a state that ends may cost a skill
    for (const HeldSkill &skill : held) {
        if (!Skills.contains(skill)) continue;
        const bool cooling = skill->IsUnderCooldown();
        skill->ReduceCooldown(turn, 0);
        skill->PastTurnStates(turn);
        HurrySkill(*skill, hurries);
        // Only a skill that became ready in this very turn cures, not one that was ready before.
        if (cooling && !skill->IsUnderCooldown() && HasP("PerfectPitch")) CureRandomAilment();
    }
}

// It rests first, and on the way to the next fight a turn passes in any case.
int StoredBattlerData::TurnsUntilUse(const StoredUsingSkillData &skill) const
{
    const int turn = TurnOfSkills(), own = TakesTurn(&skill);
    // With a cooldown of 2 and a skill that takes 1 turn both cases give 3. With no cooldown a
    // fight gives 1, but the way to the next fight 2, because of the turn that passes in any case.
    return HasOpponent() ? turn * (skill.LastCooldown + own) : std::max(turn, skill.LastCooldown) + own;
}

// Who has nothing ready when its turn comes lets it go by.
StoredBattlerData::HeldSkill StoredBattlerData::ForeseenSkill() const
{
    if (!NextUsingSkill()) return nullptr;
    return DrawnMove([this, hurries = HurriesOfSkills()](const StoredUsingSkillData &skill) {
        // Only the cooldown is copied to a fresh skill, so the trial leaves the real one
        // untouched.
        StoredUsingSkillData aged;
        aged.LastCooldown = skill.LastCooldown;
        aged.ReduceCooldown(TurnOfSkills(), 0);
        HurrySkill(aged, hurries);
        return aged.IsEndedCooldown();
    });
}

void StoredBattlerData::HurrySkills()
{
    const auto hurryOne = [this] {
        if (const HeldSkill skill = RandomCoolingSkill()) ReduceCooldownToASkill(*skill, 1, true, true);
    };
    if (HasP("Haste")) {
        // Each point of Haste is worth 25, up to 3 points: 2 give 50, 5 still 75. Level 2 makes it
        // 100.
        const int chance = ReachesLevel2("Haste") ? 100 : int(std::min(PVal("Haste"), 3.0)) * 25;
        if (N::Dice() < chance) hurryOne();
    }
    // The chance climbs steeply: 99 of 100 HP sets 50 against the die, 98 already 100.
    if (HasP("Adversity") && float((100 - 100 * hp / maxHP) * 50) > float(N::Dice())) hurryOne();
    // As turns do not lower cooldowns in this room, all of them end at once when no next skill is
    // found.
    if (Run::InRoom("RoomSilent") && !NextUsingSkill())
        ReduceCooldownToAllSkill(std::numeric_limits<int>::max(), true, true);
    if (HasP("Bloodletting"))
        for (const HeldSkill &skill : std::as_const(Skills))
            if (skill->IsUnderCooldown())
                ReduceCooldownToASkill(*skill, ReachesLevel1("Bloodletting") ? 2 : 1, true, true);
}

// ---- the turn of a fight

// Dealt after the action that follows.
void StoredBattlerData::RegrowShieldAndQueuePoison()
{
    if (hp > 0 && HasP("ReactiveShield") && N::Dice() < Masters::Values.ReactiveShieldOccurRate) {
        // The test keeps a shield that is already above MyShield from being cut.
        if (const double missing = MyShield() - shield; missing > 0) GainShield(missing);
        SetHPVisual();
    }
    const StoredBattlerData &opponent = *Opponent();
    const double all = maxHP + shield;
    // The order of the lines decides what is multiplied. Poison 10 and Roadofthorns with 80 maxHP
    // and 20 shield make 20, PoisonMasters 40 and RoomVine 80. What is added after PoisonMasters
    // is not doubled by it.
    double poison = PVal("Poison");
    if (HasP("Roadofthorns") && !ReachesLevel2("Roadofthorns")) poison += N::Round(all * 0.1);
    if (HasP("Bloodletting") && !ReachesLevel2("Bloodletting")) poison += N::Round(all * 0.1);
    if (opponent.HasP("PoisonMasters")) poison *= 2;
    if (opponent.HasP("Poisonous")) poison = N::GainedPer(poison, opponent.PVal("Poisonous"));
    if (opponent.HasP("PoisonGus")) poison += N::RatedPer(maxHP + MyShield(), opponent.PVal("PoisonGus"));
    if (HasCurse("Poison")) poison += N::Round(all * 0.05 * GetSpreadCurseValue("Poison"));
    // Five percent of maxHP for each turn of the last skill's cooldown: 200 maxHP and a cooldown
    // of 3 add 30.
    if (LastUsedSkill && Run::InRoom("RoomIcicle")) poison += N::Round(maxHP * 5 * LastUsedSkill->ThisCoolDown() / 100);
    if (Run::InRoom("RoomHoar")) poison += std::max(N::Round(GetMaxBaseParamValue() * 0.1), 1.f);
    // Wipes out all that was gathered so far, whatever its source.
    if (Run::InRoom("RoomDojo") || HasP("Adaptability")) poison = 0;
    if (Run::InRoom("RoomVine")) poison *= 2;
    DamageOverTime = std::max(poison, 0.0);
}

void StoredBattlerData::PassBattleTurn()
{
    StoredBattlerData &opponent = *Opponent();
    if (IsDuskActivated())
        TakeDamage(N::RatedPer(hp, double(EffectRows::LevelPower0("Dusk"))), false, EffectRows::Name("Dusk"), "Dusk");
    if (HasP("PetrifyOT")) PetrifyOverTime = PVal("PetrifyOT");

    // All sources are summed first, so the fighter is healed once.
    double heal = PVal("Autoheal");
    if (HasP("AutohealPer")) heal += N::RatedPer(maxHP, PVal("AutohealPer"));
    // Hearty Enemies
    if (opponent.HasCurse("FSP00056")) heal += N::RatedPer(maxHP, double(Masters::Values.SpreadCurseOppoAutoHealRate));
    if (HasP("Cursedfamily")) heal += N::Round(maxHP * 0.25);
    if (heal > 0) HealHP(heal);
    if (HasP("ShieldRegen")) {
        // Capped by what is missing: at 90 of 100 a regeneration of 20 percent gives 10. A shield
        // above full makes this negative, and nothing happens.
        const double full = MyShield(),
                     gained = std::min(double(N::RatedPer(full, PVal("ShieldRegen"))), full - shield);
        if (gained > 0) GainShield(gained, true, "ShieldRegen");
    }
    if (HasP("Lifelink")) {
        const double life = PVal("Lifelink");
        TakeDamageBecause("MasterName-EFS00026", life, "LifeLink");
        // The opponent gets the full value of the state, not the damage that came through.
        opponent.HealHP(life);
    }
    if (Run::InRoom("RoomBurn")) TakeDamageBecause("MasterName-RS000004", N::Round(maxHP * 0.05), "RoomBurn");
    if (Run::InRoom("RoomFall") && N::Dice() <= 24)
        TakeDamageBecause("MasterName-RS000008", N::Round(maxHP * 0.25), "RoomFall");

    // With no skills at all both tests below hold, as all_of and none_of are true for an empty
    // list.
    const auto isReady = [](const HeldSkill &skill) { return skill->IsEndedCooldown(); };
    // Nothing Pending
    if (HasP("EFL00082") && std::all_of(Skills.cbegin(), Skills.cend(), isReady)) AddNewParam("SkillBoost", 1, 2);
    // Nothing Left
    if (HasP("EFL00086") && std::none_of(Skills.cbegin(), Skills.cend(), isReady)) AddNewParam("Revive", 1, 2);
    // Comes before Ceremonialchief, so a fighter who pays its last point here qualifies for a new
    // one.
    if (barrier > 0 && Run::InRoom("RoomSpell")) {
        barrier -= 1;
        AdjustBarrierRange();
        AddFoodParam("Petrify", 5);
    }
    if (barrier <= 0 && HasP("Ceremonialchief")) GainBarrier(1, true, "Ceremonialchief");
    // Comes before Lunatichigh because Animalization counts as inner confusion.
    TurnIntoBeast();
    if (HasP("Lunatichigh") && IsInnerConfused()) GainBarrier(1);
}

void StoredBattlerData::TurnIntoBeast()
{
    if (HasP("Animalization")) return;
    if (HasP("Boilingblood") || Run::InRoom("RoomMoonlit")) {
        AddNewParam("BeastSign", EffectRows::LevelPower0("Boilingblood"), EffectRows::LevelPower1("Boilingblood"), 0,
            true, "Animalization");
        // Refreshed so that PVal below sees the sign just added.
        SetCurrentParamList();
    }
    if (PVal("BeastSign") < Masters::Values.AnimalizationEnableAmount) return;
    AddNewParam("Animalization", 1, 10, 0, true, "BeastSign");
    RemoveTempParam("BeastSign");
}

// ---- states

int StoredBattlerData::TurnsOfState(bool good) const
{
    // A bad state with Toughness 2 loses 1 + 2 turns, in RoomBend 4, and RoomBreeze doubles that
    // to 8. Good ones lose 1 plus the dungeon's extra.
    int turns = 1;
    if (!good && HasP("Toughness")) turns += int(std::min(PVal("Toughness"), 3.0));
    if (!good && Run::InRoom("RoomBend")) ++turns;
    turns += std::max(N::Int(Run::DungeonValue("TempRemoveTurn")), 0);
    return !good && Run::InRoom("RoomBreeze") ? turns * 2 : turns;
}

bool StoredBattlerData::IsOverAtNextAct(const StoredStateData &state) const
{
    // When skills cost the player no turn, the states do not age through the next act.
    if (!IsEnemy && HasOpponent() && SkillsCostNoTurn()) return false;
    return state.IsOverBeforeTheDeed(TurnsOfState(state.IsGood()));
}

void StoredBattlerData::AgeStates()
{
    // Summed up in the loop and acted on after it: AddNewParam would change the list being walked,
    // and several delayed damages strike as one.
    double delayed = 0, poisoned = 0;
    const int goodTurns = TurnsOfState(true), badTurns = TurnsOfState(false);
    for (const StateRecord &state : std::as_const(TempParamList)) {
        // A state that was already finishing is passed over, so its end is not handled twice.
        if (state->IsFinishingThisTurn()) continue;
        state->PastTurn(state->IsGood() ? goodTurns : badTurns);
        if (!state->IsFinishingThisTurn()) continue;
        PopLost(state->ThisEffect());
        if (state->ParamKey == "Runaway") RunOK = true;
        if (state->ParamKey != "DelayDamage") continue;
        // Both doublings can apply, turning 10 into 40, and BlackRust poisons by the doubled
        // value.
        if (HasCurse("FSP00060")) state->value *= 2;  // Late Fees
        if (Run::InRoom("RoomVine")) state->value *= 2;
        delayed += state->value;
        if (OpponentHas("BlackRust")) poisoned += state->value;
    }
    if (delayed > 0) {
        if (HasP("Shamanism"))
            AddNewParam("Pursuit", N::RatedPer(delayed, double(EffectRows::LevelPower0("Shamanism"))),
                EffectRows::LevelPower1("Shamanism"));
        else TakeDamageBecause("MasterName-EF000148", delayed, "DelayDamage");
    }
    if (Run::InRoom("RoomBless")) HealHP(N::Round(maxHP * 0.05));
    if (HasP("Heartbeat")) HealHP(maxHP);
    if (Run::InRoom("RoomCondemn")) {
        // The two skills are drawn separately, so one skill may get both states.
        DealStateOnRandomSkill(EffectRows::Row("SkillPow+"), 50, 2);
        DealStateOnRandomSkill(EffectRows::Row("SkillPow-"), 50, 2);
    }
    if (poisoned > 0) AddNewParam("Poison", poisoned, 5);
    DoActionByActionTiming("PastTurn");
    // Ended states leave the list only after the PastTurn rows have been started.
    TempParamList.removeIf([](const StateRecord &state) { return state->IsFinishingThisTurn(); });
    SetCurrentParamList();
}

// ---- escape

int StoredBattlerData::NeedTurnForRunaway(int BaseTurn) const
{
    double turns = BaseTurn;
    // Escapefoot takes off one more than its value: from 5 turns, a value of 2 leaves 2.
    if (HasP("Escapefoot")) turns -= 1 + PVal("Escapefoot");
    if (Run::InRoom("RoomVast")) turns = 1;
    turns = N::Range(1.0, turns, double(Masters::Values.NeedRunAwayTurnBase));
    // Doubled after the bounds, so Chasing can go beyond NeedRunAwayTurnBase.
    return int(OpponentHas("Chasing") ? turns * 2 : turns);
}

// Dusk on either side is enough, so it hurts its owner's turn as well as the opponent's.
bool StoredBattlerData::IsDuskActivated() const { return HasP("Dusk") || OpponentHas("Dusk"); }
