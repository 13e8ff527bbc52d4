#include "BMQ.h"
#include "BattlerPanel.h"
#include "EffectRows.h"
#include "ExMasterData.h"
#include "L.h"
#include "N.h"
#include "NodeStep.h"
#include "Run.h"

// States given, taken, moved, strengthened and lengthened.

namespace {

void PlayStateSound(const ExMasterData *effect)
{
    BattleScreen::PlaySE(effect->IsGood() ? "audio.buff" : "audio.debuff");
}

bool IsAbsolute(const StateRecord &state)
{
    const ExMasterData *effect = state->ThisEffect();
    return effect && effect->HasTag("Absolute");
}

QString NameOf(const StateRecord &state)
{
    const ExMasterData *effect = state->ThisEffect();
    return effect ? effect->DispName() : "";
}

void LogLoss(StoredBattlerData &fighter, const StateRecord &state)
{
    if (fighter.HasVisual())
        fighter.AddBattleLog(QChar(0x3000) + L::CL("-" + NameOf(state), state->IsGood() ? "F00" : "0FF"));
}

// ---- giving

void Gain(NodeStep &step)
{
    if (!step.EffectRow()) return;
    StoredBattlerData &user = step.User, *opponent = step.Opponent;
    const BattlerSkillNodeLogicData &node = step.Node;
    const ExMasterData *given;
    if (node.HasOption("Confirm")) {
        given = user.AddNewParam(node.Effect, step.Amount(user), node.ThisTurn(), node.ThisFloor());
        if (given) PlayStateSound(given);
        return;
    }
    const double value = step.Limit(step.Amount(user));
    const int turns = StoredUsingSkillData::TurnsByMod(user.LastMod, node.ThisTurn());
    if (turns < 1 || node.HasOption("Passive")) {
        given = user.AddFoodParam(node.Effect, value);
    } else {
        given = user.AddNewParam(node.Effect, value, turns, node.ThisFloor());
        if (opponent && Run::InRoom("RoomBrazen")) opponent->AddNewParam(node.Effect, value, turns, node.ThisFloor());
    }
    if (given) PlayStateSound(given);
    if (node.Effect == "Observation" && opponent) {  // the enemy's data shows now
        user.SetVisualInstantly();
        opponent->SetVisualInstantly();
    }
}

// Whether the state lands without a look at the opponent's barrier.
bool IsForced(const NodeStep &step)
{
    StoredBattlerData &user = step.User;
    if (step.Node.HasOption("AbsHit")) {
        if (user.HasVisual()) user.AddBattleLog(L::S("MasterShortName-SK000070"));
        return true;
    }
    const char *reason = step.Node.Effect == "Poison" && user.HasP("PoisonAlchemy") ? "MasterName-EF001025"
                       : user.LastMod == "Eroded"                                   ? "MasterName-SM000060"
                                                                                    : nullptr;
    if (reason) user.LogBecause("WORD_SKILL_LEVEL_ADD_OPTION_AbsHit", reason);
    return reason;
}

void Add(NodeStep &step)
{
    if (!step.EffectRow() || !step.Opponent) return;
    StoredBattlerData &user = step.User, &target = *step.Opponent;
    const BattlerSkillNodeLogicData &node = step.Node;
    user.Panel().PullImage();

    int rate = user.CalcedAilmentHitrate(&node, target);
    const bool forced = IsForced(step);
    if (forced) rate = 100;
    if (target.CanAttachTempParamAbsolutely()) rate = 100;
    const bool landed =
        N::Dice() < rate && (forced || target.CanAttachTempParamAbsolutely() || !target.BarrierActivate());
    if (!landed) {
        user.AfterBeResisted(true);
        user.AfterDealDebuff(0, false);
        return;
    }
    target.Panel().ShakeFrame();
    step.ShowStrike(target, 0);
    const double value = step.Limit(user.OppoDealingParamValue(step.Amount(target)), target.HasP("Pollution"));
    const int turns = user.IsEnemy ? std::max(node.ThisTurn(), 2) : node.ThisTurn();
    if (turns > 0 && !node.HasOption("Passive") && !user.HasP("EFL00085")) {  // Grudge Without End
        if (const ExMasterData *given = target.AddNewParam(node.Effect, value, turns, node.ThisFloor()))
            PlayStateSound(given);
    } else {
        const ExMasterData *given = target.AddFoodParam(node.Effect, value);
        target.PopGained(given);
        PlayStateSound(given);
    }
    user.AfterDealDebuff(N::Int(value), true);
}

void Acid(NodeStep &step)
{
    if (!step.Opponent) return;
    StoredBattlerData &user = step.User, &target = *step.Opponent;
    const int draw = N::Dice();
    const bool landed =
        draw < user.CalcedAilmentHitrate(&step.Node, target) && !target.HasP("Plating") && !target.BarrierActivate();
    if (landed) {
        target.PopWord("WORD_DEGRADE");
        BattleScreen::PlaySE("audio.debuff");
        target.DoAcidEffect();
    } else {
        user.AfterBeResisted(true);
    }
    user.AfterDealDebuff(1, landed);
}

// ---- taking away

void KeepAbsolute(StoredBattlerData &fighter)
{
    fighter.TempParamList.removeIf([](const StateRecord &state) { return !IsAbsolute(state); });
    fighter.SetCurrentParamList();
}

void LogLosses(StoredBattlerData &fighter)
{
    for (const StateRecord &state : std::as_const(fighter.TempParamList))
        if (!IsAbsolute(state)) LogLoss(fighter, state);
}

void Refresh(NodeStep &step)
{
    step.User.PopWord("WORD_BATTLE_POP_REFRESH");
    BattleScreen::PlaySE("audio.heal");
    LogLosses(step.User);
    KeepAbsolute(step.User);
    if (step.Opponent) KeepAbsolute(*step.Opponent);
}

void Dispell(NodeStep &step)
{
    if (!step.Opponent) return;
    step.Opponent->PopWord("WORD_BATTLE_POP_DISPELL");
    BattleScreen::PlaySE("audio.debuff");
    LogLosses(*step.Opponent);
    KeepAbsolute(*step.Opponent);
}

void RemovePassive(NodeStep &step)
{
    StoredBattlerData &user = step.User;
    BattleScreen::PlaySE("audio.debuff");
    const ExMasterData *effect = EffectRows::Row(step.Node.Effect);
    const auto found = std::find_if(user.FoodParamList.cbegin(), user.FoodParamList.cend(),
        [&](const StateRecord &state) { return effect ? state->ParamKey == effect->ParamKey() : !state->IsGood(); });
    if (found == user.FoodParamList.cend()) return;
    user.PopWord("WORD_BATTLE_POP_LOSE_BAD", NameOf(*found));
    user.FoodParamList.erase(found);
    user.SetCurrentParamList();
}

void LoseTemp(NodeStep &step)
{
    StoredBattlerData &user = step.User;
    const ExMasterData *effect = EffectRows::Row(step.Node.Effect);
    if (effect && user.HasP(step.Node.Effect) && !effect->HasTag("Absolute")) {
        BattleScreen::PlaySE("audio.avoid");
        user.AddPopupVisual("-" + effect->DispName());
        user.RemoveTempParam(step.Node.Effect);
    }
    user.SetVisualInstantly();
}

// ---- moving

void RefreshBoth(StoredBattlerData &first, StoredBattlerData &second)
{
    first.SetCurrentParamList();
    second.SetCurrentParamList();
}

void StealBuffs(NodeStep &step)
{
    if (!step.Opponent) return;
    StoredBattlerData &user = step.User, &target = *step.Opponent;
    target.PopWord("WORD_BATTLE_POP_DISPELL");
    const auto all = target.TempParamList;
    for (const StateRecord &state : all) {
        if (!state->IsGood() || IsAbsolute(state)) continue;
        user.TempParamList.append(state);
        target.TempParamList.removeOne(state);
    }
    user.GainShield(target.Shield());
    user.GainBarrier(target.Barrier());
    target.SetBarrier(0);
    target.SetShield(0);
    user.PopWord("WORD_BATTLE_POP_STEAL_BUFF");
    BattleScreen::PlaySE("audio.debuff");
    RefreshBoth(target, user);
}

void StealPassive(NodeStep &step)
{
    if (!step.Opponent || step.Opponent->FoodParamList.isEmpty()) return;
    StoredBattlerData &user = step.User, &target = *step.Opponent;
    const StateRecord state = BMQ::GetRandomPick(target.FoodParamList);
    target.FoodParamList.removeOne(state);
    user.FoodParamList.append(state);
    target.PopWord("WORD_BATTLE_POP_LOSE_GOOD", NameOf(state));
    user.PopWord("WORD_BATTLE_POP_GAIN_GOOD", NameOf(state));
    BattleScreen::PlaySE("audio.debuff");
    RefreshBoth(user, target);
}

// A passive state becomes a stronger one with an end.
void ExtractParam(NodeStep &step)
{
    StoredBattlerData &user = step.User;
    if (user.FoodParamList.isEmpty()) return;
    const StateRecord state = user.FoodParamList[N::Dice(0, int(user.FoodParamList.size()))];
    user.AddNewParam(state->Key(), state->value * step.Node.ThisPower(), step.Node.ThisTurn(), 0, true, "ExtractParam");
    user.RemoveFoodParam(state->Key());
    user.PopWord("WORD_BATTLE_POP_LOSE_GOOD", NameOf(state));
}

// ---- strengthening and lengthening

enum class States { Good, Bad, All };

void Double(StoredBattlerData *fighter, States which)
{
    if (!fighter) return;
    for (const StateRecord &state : std::as_const(fighter->TempParamList)) {
        const ExMasterData *effect = state->ThisEffect();
        if (!effect || (which != States::All && effect->IsGood() != (which == States::Good))) continue;
        state->value = N::Range(1.0, state->value * 2, double(effect->MaxValue()));
    }
    fighter->SetCurrentParamList();
    fighter->PopWord("WORD_DOUBLE_AILMENTS");
    BattleScreen::PlaySE(which == States::Bad ? "audio.debuff" : "audio.buff");
}

void Expand(NodeStep &step, StoredBattlerData *fighter, const char *wordKey, const char *sound)
{
    if (!fighter) return;
    fighter->PopWord(wordKey);
    BattleScreen::PlaySE(sound);
    const int turns = int(step.Amount(*fighter));
    for (const StateRecord &state : std::as_const(fighter->TempParamList)) state->ExpandLastTurnForGood(turns);
}

void GiveRandomParam(NodeStep &step, StoredBattlerData *fighter)
{
    if (fighter) fighter->AddRandomUniqueParamEternal(std::max(step.Node.ThisTurn(), 0));
}

void Runaway(NodeStep &step)
{
    StoredBattlerData &user = step.User;
    if (user.IsEnemy || user.HasP("Runaway") || user.HasCurse("FSP00067")) return;  // No Way Back
    user.AddNewParamAbsolute("Runaway", 1, user.NeedTurnForRunaway(step.Node.ThisTurn()));
    user.SetCurrentParamList();
}

}

// clang-format off
const NodeCases StateNodes{
    {"Gain", Gain},
    {"Add", Add},
    {"Acid", Acid},
    {"Refresh", Refresh},
    {"Dispell", Dispell},
    {"StealBuffs", StealBuffs},
    {"StealPassive", StealPassive},
    {"RemovePassive", RemovePassive},
    {"LoseTemp", LoseTemp},
    {"ExtractParam", ExtractParam},
    {"Cure1", [](NodeStep &step) { step.User.CureRandomAilment(); }},
    {"CureAll", [](NodeStep &step) { step.User.CureAllAilment(); }},
    {"DoubleBuffs", [](NodeStep &step) { Double(&step.User, States::Good); }},
    {"DoubleSDebuffs", [](NodeStep &step) { Double(&step.User, States::Bad); }},
    {"DoubleAils", [](NodeStep &step) { Double(&step.User, States::All); }},
    {"DoubleOBuffs", [](NodeStep &step) { Double(step.Opponent, States::Good); }},
    {"DoubleDebuffs", [](NodeStep &step) { Double(step.Opponent, States::Bad); }},
    {"DoubleOAils", [](NodeStep &step) { Double(step.Opponent, States::All); }},
    {"ExpandSelf", [](NodeStep &step) { Expand(step, &step.User, "WORD_BATTLE_POP_EXTEND_G", "audio.buff"); }},
    {"ExpandAil", [](NodeStep &step) { Expand(step, step.Opponent, "WORD_BATTLE_POP_EXTEND_B", "audio.debuff"); }},
    {"GainRndParam", [](NodeStep &step) { GiveRandomParam(step, &step.User); }},
    {"AddRndParam", [](NodeStep &step) { GiveRandomParam(step, step.Opponent); }},
    {"Runaway", Runaway},
};
// clang-format on
