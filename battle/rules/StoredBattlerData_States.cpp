/*
 * Decides whether a state may land on a fighter, works out its value and turns, and adds, merges,
 * cures or steals the records in TempParamList. AddNewParam is the main path: the reason tables
 * first, then ComingValue and ComingTurns, then the record, then ReactToState, which can call
 * AddNewParam again on this fighter or its opponent. AddNewParamAbsolute goes around all of that
 * and just appends. The methods that remove or steal records end by refreshing with
 * SetCurrentParamList; after AddNewParam, a caller that reads the new state at once does so
 * itself, as AddRandomUniqueParamEternal does.
 */
#include "BadContent.h"
#include "BattlerPanel.h"
#include "EffectRows.h"
#include "ExMasterData.h"
#include "L.h"
#include "Masters.h"
#include "N.h"
#include "Run.h"
#include "StoredBattlerData.h"
#include <QScopedValueRollback>

// ---- whether a state may land

namespace {

using Battler = StoredBattlerData;

// Effect is null when CanAttachTempParamAbsolutely asks, so a reason in the absolute table must
// not touch the state or call IsBad.
struct Coming {
    const ExMasterData *Effect;
    double Turns;
    bool IsBad() const { return !Effect->IsGood(); }
};

// One row of the tables below. Holds is a plain function pointer, so its lambdas cannot capture
// and must get all they need from self and state. NameKey is what the log gives as the cause.
struct Reason {
    bool (*Holds)(const Battler &self, const Coming &state);
    const char *NameKey;
};

// clang-format off
const Reason forced[] = {
    {[](const Battler &, const Coming &) { return Run::InRoom("RoomVortex"); }, "MasterName-RS000019"},
    {[](const Battler &self, const Coming &) { return self.HasP("EFL00078"); }, "MasterName-EFL00078"},  // Open House
    {[](const Battler &self, const Coming &) { return self.OpponentHas("Virtue"); }, "MasterName-EFL00022"},
    {[](const Battler &self, const Coming &) { return self.OpponentHas("Perpass") || self.HasP("Perpass"); }, "MasterName-EFS00030"},
    {[](const Battler &self, const Coming &) { return self.Shield() <= 0 && Run::InRoom("RoomFear"); }, "MasterName-RS000063"},
    {[](const Battler &self, const Coming &state) { return state.Effect->ParamKey() == "Poison" && self.OpponentHas("PoisonAlchemy"); }, "MasterName-EF001025"},
    {[](const Battler &self, const Coming &) { return self.LastMod == "Eroded"; }, "MasterName-SM000060"},
};
// clang-format on

// clang-format off
const Reason blocked[] = {
    {[](const Battler &self, const Coming &) { return self.OpponentHas("Sealed"); }, "MasterName-EF001018"},
    {[](const Battler &self, const Coming &) { return self.HasP("Immobility") || self.OpponentHas("Immobility"); }, "MasterName-EFS00027"},
    {[](const Battler &self, const Coming &) { return !self.TempParamList.isEmpty() && self.HasP("Simplify"); }, "MasterName-EF000133"},
    {[](const Battler &self, const Coming &state) { return state.IsBad() && self.HasP("Automata"); }, "MasterName-EFJ00038"},
    {[](const Battler &self, const Coming &) { return N::Dice() <= 49 && self.HasP("Fluctuation"); }, "MasterName-EF000129"},   // drawn for everybody
    {[](const Battler &self, const Coming &state) { return self.IsEnemy && state.IsBad() && self.HasOpponent() && self.Opponent()->HasCurse("FSP00045"); }, "MasterName-FSP00045"},
    {[](const Battler &self, const Coming &state) { return state.Effect->ParamKey() == "Forget" && self.HasP("Mindful"); }, "MasterName-EF000073"},
    {[](const Battler &self, const Coming &state) { return state.IsBad() && self.IsInvincibleNow(); }, "MasterName-EF000143"},
    {[](const Battler &self, const Coming &state) { return state.IsBad() && self.HasOpponent() && self.PVal("Dreadnought") >= 2; }, "MasterName-EF000132"},
    {[](const Battler &self, const Coming &state) { return state.IsBad() && self.HP() < self.MaxHP() && self.HasP("Steelwill"); }, "MasterName-EFJ00016"},
    {[](const Battler &self, const Coming &state) { return state.Effect->ParamKey() == "DelayDamage" && self.HasP("AvoidTrap"); }, "MasterName-EF000042"},
    {[](const Battler &, const Coming &) { return Run::InRoom("RoomZone"); }, "MasterName-RS000011"},
    {[](const Battler &self, const Coming &state) { return state.Effect->ParamKey() == "Slow" && self.HasP("Idaten"); }, "MasterName-EF000153"},
    {[](const Battler &self, const Coming &state) { return state.Turns >= 5 && self.HasP("OldStrategy"); }, "MasterName-EFL00087"},
    {[](const Battler &self, const Coming &state) { return state.Turns <= 3 && self.HasP("Liquidity"); }, "MasterName-EFL00100"},
};
// clang-format on

// The same reasons in another order, without those that depend on the state.
// clang-format off
const Reason absolute[] = {
    {[](const Battler &, const Coming &) { return Run::InRoom("RoomVortex"); }, "MasterName-RS000019"},
    {[](const Battler &self, const Coming &) { return self.Shield() <= 0 && Run::InRoom("RoomFear"); }, "MasterName-RS000063"},
    {[](const Battler &self, const Coming &) { return self.HasP("EFL00078"); }, "MasterName-EFL00078"},  // Open House
    {[](const Battler &self, const Coming &) { return self.OpponentHas("Virtue"); }, "MasterName-EFL00022"},
    {[](const Battler &self, const Coming &) { return self.OpponentHas("Perpass") || self.HasP("Perpass"); }, "MasterName-EFS00030"},
};
// clang-format on

template<size_t count>
const char *FirstThatHolds(const Reason (&reasons)[count], const Battler &self, const Coming &state)
{
    // The first match ends the search. The order of a table therefore decides which cause is
    // logged, and an entry that draws a die is reached only when none before it held.
    for (const Reason &reason : reasons)
        if (reason.Holds(self, state)) return reason.NameKey;
    return nullptr;
}

}

// Forced reasons outrank blocked ones: in RoomVortex a state lands even if the opponent has
// Sealed. Turns are judged as requested, before ComingTurns changes them, so 4 turns pass
// OldStrategy although a curse may then double them to 8.
bool StoredBattlerData::CanAttachTempParam(const ExMasterData *effect, double turn)
{
    const Coming state{effect, turn};
    if (const char *reason = FirstThatHolds(forced, *this, state)) {
        LogBecause("WORD_SKILL_LEVEL_ADD_OPTION_AbsHit", reason);
        return true;
    }
    const char *reason = FirstThatHolds(blocked, *this, state);
    if (reason) LogBecause("WD-Disabled", reason);
    return !reason;
}

bool StoredBattlerData::CanAttachTempParamAbsolutely()
{
    // The empty state is enough because no entry of this table reads it.
    const char *reason = FirstThatHolds(absolute, *this, {});
    if (reason) LogBecause("WORD_SKILL_LEVEL_ADD_OPTION_AbsHit", reason);
    // Here a reason found means yes, the opposite of the blocked table above.
    return reason;
}

// ---- applying

// "BloodArmor" takes a wound for a bad state. A wound may bring a bad state in turn: such a circle ends here.
static void BleedInstead(StoredBattlerData &self, const ExMasterData &effect, double value)
{
    constexpr int endless = 100;
    // Both are static, so nested calls share them for all fighters: depth tells the outermost call
    // from the inner ones, and wounds adds up across all branches below it.
    static int depth = 0, wounds = 0;  // that the outermost has brought about
    if (depth == 0) wounds = 0;
    // The hundredth wound is still dealt; the next is reported instead, which breaks the circle.
    if (++wounds > endless)
        return BadContent::Report(
            "\"BloodArmor\" and \"" + effect.ParamKey() + "\" set each other off again and again");
    // Puts depth back on leaving the scope, so the next outermost call starts counting from 0
    // again.
    const QScopedValueRollback deeper(depth, depth + 1);
    // The value is either a flat amount or a percentage of the maximum: 10 at 200 MaxHP costs 20.
    self.TakeDamageBecause("MasterName-EF002011", effect.LevelRelated() ? value : N::Round(value * self.MaxHP() / 100));
}

// A returned row does not prove that the state landed, because a resisted one returns it too. Null
// means that nothing was tried, that the row is missing, or that a curse or BloodArmor took the
// state's place.
ExMasterData *StoredBattlerData::AddNewParam(
    ParamKey Key, double value, int turn, int floor, bool visible, const QString &ReasonBy)
{
    if (value <= 0 || !AppliesNow(ReasonBy)) return nullptr;
    ExMasterData *effect = EffectRows::Row(Key);
    if (!effect) {
        BadContent::Report("a state \"" + Key.Text() + "\" has no effect row");
        return nullptr;
    }
    StoredBattlerData *opponent = Opponent();
    // The opponent counts as the one who dealt the state, so it is the opponent that is told of
    // the resistance. Without one the state just fails.
    if (!CanAttachTempParam(effect, turn)) {
        if (opponent) opponent->AfterBeResisted(true);
        return effect;
    }
    if (!effect->GainSE().isEmpty()) BattleScreen::PlaySE(effect->GainSE());
    const bool good = effect->IsGood();
    if (good && HasCurse("FSP00065")) return nullptr;  // No Pick-Me-Ups

    // Must come before BloodArmor, whose wound is measured by the changed value: a bad 10 doubled
    // by a curse costs 20 percent of MaxHP, not 10.
    value = ComingValue(value, good);
    if (!good && HasP("BloodArmor")) {
        BleedInstead(*this, *effect, value);
        return nullptr;
    }
    turn = ComingTurns(Key, turn, good);
    // A living opponent with PowerDrain takes the state, good or bad. Value and turns were already
    // worked out from this fighter's own conditions and are not worked out anew for the taker.
    StoredBattlerData &recipient = opponent && opponent->hp > 0 && opponent->HasP("PowerDrain") ? *opponent : *this;
    recipient._AddNewTempParam(effect, value, turn, floor, visible);
    // Bad states are counted by who receives them, good ones only when the player's side keeps its
    // own.
    if (!good) Run::Count(recipient.IsEnemy ? "DEBUFFNUM" : "TAKEDEBUFFNUM");
    else if (!IsEnemy && &recipient == this) Run::Count("BUFFNUM");

    // Reactions belong to this fighter even when the opponent has drained the state.
    ReactToState(effect, value, turn, floor);
    return effect;
}

// The steps build on each other: a good 20 becomes 25 with Unison, 50 with Heavenandearth and 100
// in RoomBend.
double StoredBattlerData::ComingValue(double value, bool good) const
{
    if (good && HasP("Unison")) value = N::Round(value * 1.25);
    if (good && HasP("Heavenandearth")) value *= 2;
    if (!good && HasCurse("FSP00033")) value *= 2;  // Sensitive
    if (Run::InRoom("RoomBend")) value *= 2;
    // Stands after the factors so that the result is 5 whatever they made of it.
    if (HasP("Standingimmovable")) value = 5;
    return N::Range(0.0, value, 9'999'999.0);
}

// Doublings come first, then the share of Cristic02, then what depends on both fighters, and last
// the bounds. Without an opponent Expand, Shortening and SwordDrawing have no effect, even this
// fighter's own.
int StoredBattlerData::ComingTurns(ParamKey key, int turn, bool good) const
{
    if (!good && HasCurse("FSP00034")) turn *= 2;  // Slow to Recover
    if (HasP("Cristic02")) turn = N::RatedPer(turn, EffectRows::LevelPower0("Cristic02"));
    if (const StoredBattlerData *opponent = Opponent()) {
        if (!good && opponent->HasP("PainPleasure")) turn *= 2;
        // Two pairs fix the turns outright. Otherwise the levels of both sides add up: 4 turns
        // with Expand 1 here, Expand 2 over there and one Shortening make 4 + 3 - 1 = 6, and never
        // less than 1.
        if (key == "DelayDamage" && opponent->HasP("TimeCollapse")) turn = 1;
        else if (key == "Enpowered" && HasP("SwordDrawing")) turn = 2;
        else
            turn = std::max(turn + Levels("Expand") + opponent->Levels("Expand") - Levels("Shortening")
                                - opponent->Levels("Shortening"),
                1);
    }
    // These two also override the fixed turns above: a DelayDamage cut to 1 is back at 3 under
    // SongSinger. With both states the result is exactly 3.
    if (turn < 3 && HasP("SongSinger")) turn = 3;
    if (turn > 3 && HasP("SadTune")) turn = 3;
    // The bonus of the theme is added after the clamp, so turns can reach 109.
    return std::clamp(turn, 1, 99) + (Run::Theme() == "BeEternal" ? 10 : 0);
}

void StoredBattlerData::ReactToState(const ExMasterData *effect, double value, int turn, int floor)
{
    const ParamKey key = effect->ParamKey();
    const bool good = effect->IsGood();
    // Level 1 turns the whole value into shield and level 2 one and a half times as much: a value
    // of 20 gives 20 or 30, for good and bad states alike.
    if (HasP("Shieldconversion")) GainShield(N::Int(value * (50 + 50 * Levels("Shieldconversion")) / 100));
    if (good && HasP("Holybarrier")) GainBarrier(1, true, "Holybarrier");
    // Bad Memories, Hard Lessons
    if (key == "EF000185" && HasP("EFL00073")) AddNewParam("Experience", 50, 50, 0, true, "EFL00073");
    if (key == "Pursuit" && HasP("DemonGate")) AddNewParam("DamageReduce", 25, 5);

    StoredBattlerData *opponent = Opponent();
    // Infection passes on bad states only, and not to an opponent who has Infection as well;
    // RoomBrazen passes on good ones too. The value handed over is the changed one, and the
    // opponent's own ComingValue then works on it again.
    const bool infects = opponent && !good && HasP("Infection") && !opponent->HasP("Infection");
    if (opponent && (infects || Run::InRoom("RoomBrazen")))
        opponent->AddNewParam(key, value, turn, floor, true, "Infection");
    if (!good) AfterTakeDebuff();
    if (key == "Observation" || key == "Scout") {
        // Refreshed before the event, so that listeners find the new state in place.
        SetCurrentParamList();
        OnChangeScout.Invoke();
    }
}

// States of one effect with the same turns left are one.
void StoredBattlerData::_AddNewTempParam(const ExMasterData *effect, double value, int turn, int floor, bool visible)
{
    // Poison 5 and Poison 7 with 3 turns left each become one record of 12, while a Poison with 4
    // turns stays apart. The older record keeps its MaxLastTurn and LastFloor.
    const auto same = std::find_if(TempParamList.cbegin(), TempParamList.cend(),
        [&](const StateRecord &state) { return state->LastTurn == turn && state->EffectID == effect->ID; });
    if (same != TempParamList.cend()) (*same)->value += value;
    else AppendTempState(effect, value, turn, floor);
    if (visible) PopGained(effect);
}

void StoredBattlerData::AppendTempState(const ExMasterData *effect, double value, int turn, int floor)
{
    auto state = std::make_shared<StoredStateData>();
    state->EffectID = effect->ID;
    state->ParamKey = effect->ParamKey();
    state->value = value;
    state->LastTurn = turn;
    state->MaxLastTurn = turn * 2;
    state->LastFloor = floor;
    TempParamList.append(state);
}

// No reason is asked, value and turns are taken as given, nothing reacts, and the state gets a
// record of its own even where an equal one could be merged.
ExMasterData *StoredBattlerData::AddNewParamAbsolute(ParamKey Key, double value, int turn, int floor, bool visible)
{
    ExMasterData *effect = EffectRows::Row(Key);
    if (!effect) {
        BadContent::Report("a state \"" + Key.Text() + "\" has no effect row");
        return nullptr;
    }
    AppendTempState(effect, value, turn, floor);
    if (visible) PopGained(effect);
    return effect;
}

void StoredBattlerData::AddRandomUniqueParamEternal(int turn)
{
    const MasterRows effects = Masters::GetAllWithTag("effect", "Illusion");
    if (effects.isEmpty()) return;
    const ExMasterData *effect = effects[N::Dice(0, int(effects.size()))];
    // An effect related to rarity gets five times its default: 10 becomes 50.
    const double value = effect->DefaultValue() * (effect->RarityRelated() ? 5 : 1);
    // With turns the state goes through AddNewParam and can be refused or changed there; with 0 or
    // less it goes to AddFoodParam.
    if (turn > 0) AddNewParam(effect->ParamKey(), value, turn);
    else AddFoodParam(effect->ParamKey(), value);
    SetCurrentParamList();
    PopWon(effect);
}

// ---- removing

void StoredBattlerData::RemoveTempParam(ParamKey Key)
{
    // Takes out all records of the key, whatever their turns, and sets off none of the rewards for
    // a cure.
    TempParamList.removeIf([key = Key.Text()](const StateRecord &state) { return state->ParamKey == key; });
    SetCurrentParamList();
}

static QString NameOf(const StateRecord &state) { return state->ThisEffect() ? state->ThisEffect()->DispName() : ""; }

void StoredBattlerData::CureRandomAilment()
{
    // The bad state that stands first in the list is taken; no die is drawn.
    const auto bad = std::find_if(
        TempParamList.cbegin(), TempParamList.cend(), [](const StateRecord &state) { return !state->IsGood(); });
    if (bad == TempParamList.cend()) return;
    PopWord("WORD_BATTLE_POP_CURED");
    BattleScreen::PlaySE("audio.buff");
    Cure1Ailment(*bad);
}

// Taken by value: the caller passes an element of TempParamList, and a reference to it would not
// survive removeOne.
void StoredBattlerData::Cure1Ailment(StateRecord state)
{
    PopWord("WORD_BATTLE_POP_LOSE_BAD", NameOf(state));
    TempParamList.removeOne(state);
    SetCurrentParamList();
    AfterCureAilments(1);
}

void StoredBattlerData::CureAllAilment()
{
    // Logged before the removal, while the records can still be named.
    if (HasVisual())
        for (const StateRecord &state : std::as_const(TempParamList))
            if (!state->IsGood()) AddBattleLog(QChar(0x3000) + L::CL("-" + NameOf(state), "0FF"));
    // The number removed drives the message and the rewards, so curing nothing stays silent.
    const int cured = int(TempParamList.removeIf([](const StateRecord &state) { return !state->IsGood(); }));
    SetCurrentParamList();
    if (cured > 0) {
        PopWord("WORD_BATTLE_POP_CURED");
        BattleScreen::PlaySE("audio.buff");
    }
    AfterCureAilments(cured);
}

void StoredBattlerData::AfterCureAilments(int cured)
{
    // Three cures with Curebarrier at level 2 give 6 barrier. For EFL00081 each cure picks its own
    // skill, so one skill may gain several levels.
    if (cured <= 0) return;
    if (HasP("Curebarrier")) GainBarrier(cured * Levels("Curebarrier"));
    if (HasP("EFL00081"))  // Learn from Illness
        for (int count = 0; count < cured; ++count) GainRandomSkillLevel(1);
}

void StoredBattlerData::StealAllStates(bool IsGood, bool IsBad)
{
    StoredBattlerData *opponent = Opponent();
    if (!opponent) return;
    opponent->PopWord("WORD_BATTLE_POP_DISPELL");
    // A copy, because the loop removes from the opponent's list while walking it.
    const auto all = opponent->TempParamList;
    for (const StateRecord &state : all) {
        const ExMasterData *effect = state->ThisEffect();
        if (!effect || effect->HasTag("Absolute") || !(effect->IsGood() ? IsGood : IsBad)) continue;
        // The record itself changes hands with its value and remaining turns. Neither the reason
        // tables nor merging apply.
        TempParamList.append(state);
        opponent->TempParamList.removeOne(state);
    }
    PopWord("WORD_BATTLE_POP_STEAL_BUFF");
    BattleScreen::PlaySE("audio.debuff");
    opponent->SetCurrentParamList();
    SetCurrentParamList();
}

// ---- reactions

void StoredBattlerData::AfterBeResisted(bool CanReflect)
{
    // This fighter dealt the state and the opponent resisted it, so VoidReflect hurts this one.
    // RESISTNUM below therefore counts when an enemy's state has failed.
    if (StoredBattlerData *opponent = Opponent()) {
        if (CanReflect && opponent->HasP("VoidReflect"))
            TakeDamageBecause("MasterName-EF000137", opponent->PVal("VoidReflect"), "VoidReflect");
        opponent->Panel().PushImage();
        opponent->PopWord("WORD_BATTLE_POP_RESIST");
    }
    BattleScreen::PlaySE("audio.parry");
    if (IsEnemy) Run::Count("RESISTNUM");
}

void StoredBattlerData::AfterDealDebuff(int value, bool success)
{
    const StoredBattlerData *opponent = Opponent();
    if (!opponent) return;
    const double reflected = opponent->GetReflectDamage();
    // The opponent needs Justicedefense to reflect, and either Mirror on this side prevents it.
    // Success is not asked here, so a resisted state can be answered as well.
    if (reflected > 0 && !HasP("Mirror") && !HasP("Mirror2") && opponent->HasP("Justicedefense"))
        TakeDamageBecause("MasterName-FD300011", reflected);
    if (success && HasP("CallForFire"))
        AddNewParam("Pursuit", N::RatedPer(value, EffectRows::LevelPower0("CallForFire")), 10);
}

void StoredBattlerData::AfterTakeDebuff()
{
    if (HasP("Reign")) AddNewParam("Experience", 25, 10, 0, true, "Reign");
}

int StoredBattlerData::OppoDealingParamValue(double value) const
{
    return N::Int(HasP("Evildesign") ? 2 * value : value);
}
