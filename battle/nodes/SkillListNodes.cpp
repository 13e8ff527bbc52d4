#include "BMQ.h"
#include "BadContent.h"
#include "BattlerPanel.h"
#include "L.h"
#include "Masters.h"
#include "MasterQuery.h"
#include "N.h"
#include "NodeStep.h"
#include "Run.h"
#include "StoredCharaData.h"
#include "UserData.h"

// Cooldowns, and the skills that a fighter holds.

namespace {

using HeldSkill = StoredBattlerData::HeldSkill;
using Held = Records<StoredUsingSkillData>;

// ---- which skills; nobody holds none

Held All(const StoredBattlerData *fighter) { return fighter ? fighter->Skills : Held(); }

Held One(const StoredBattlerData *fighter)
{
    const HeldSkill picked = BMQ::GetRandomPick(All(fighter));
    return picked ? Held{picked} : Held();
}

Held Last(const StoredBattlerData *fighter)
{
    return fighter && fighter->Skills.contains(fighter->LastUsedSkill) ? Held{fighter->LastUsedSkill} : Held();
}

// ---- cooldowns

void CelebrateReady(StoredBattlerData &user)
{
    user.UpdateSkillList();
    user.PopCooldown("WORD_BATTLE_POP_LOSE_BAD");
    BattleScreen::PlaySE("audio.buff");
}

void RedCD1(NodeStep &step)
{
    StoredBattlerData &user = step.User;
    const double amount = step.Amount(user);
    Held cooling = user.Skills;
    cooling.removeIf([&](const HeldSkill &skill) {
        return !skill->IsUnderCooldown() || (user.LastUsedSkill && skill->SkillID == user.LastUsedSkill->SkillID);
    });
    const HeldSkill skill = BMQ::GetRandomPick(cooling);
    if (!skill) return;
    user.ReduceCooldownToASkill(*skill, int(amount), true, true);
    CelebrateReady(user);
}

void RedCDAll(NodeStep &step)
{
    StoredBattlerData &user = step.User;
    if (user.HasP("TimeSkip")) {
        BattleScreen::PlaySE("audio.avoid");
        return user.PopWord("WORD_BATTLE_POP_MISS");
    }
    const double amount = step.Amount(user);
    bool any = false;
    for (const HeldSkill &skill : All(&user)) {
        if (!skill->IsUnderCooldown()) continue;
        user.ReduceCooldownToASkill(*skill, int(amount), true, true);
        any = true;
    }
    if (any) CelebrateReady(user);
}

void Slow(NodeStep &step)
{
    if (!step.Opponent) return;
    StoredBattlerData &user = step.User, &target = *step.Opponent;
    const int draw = N::Dice();
    const bool landed =
        draw < user.CalcedAilmentHitrate(&step.Node, target) && !target.HasP("Idaten") && !target.BarrierActivate();
    const double amount = step.Amount(target);
    if (landed) {
        target.PopCooldown("WORD_BATTLE_POP_GAIN_BAD");
        BattleScreen::PlaySE("audio.debuff");
        target.AddCooldownToRandomSkill(amount);
        target.UpdateSkillList();
    } else {
        user.AfterBeResisted(true);
    }
    user.AfterDealDebuff(N::Int(amount), landed);
}

void SelfSlow(NodeStep &step)
{
    step.User.PopCooldown("WORD_BATTLE_POP_GAIN_BAD");
    BattleScreen::PlaySE("audio.debuff");
    step.User.AddCooldownToAllSkill(step.Amount(step.User));
    step.User.UpdateSkillList();
}

// ---- levels

// A pick that gives none still sounds.
void RaiseLevels(NodeStep &step, const Held &skills)
{
    if (skills.isEmpty()) return;
    const int up = int(step.Amount(step.User));
    BattleScreen::PlaySE("audio.buff");
    for (const HeldSkill &skill : skills)
        if (skill) skill->LevelUp(up);
}

void RaiseOne(NodeStep &step, StoredBattlerData *target)
{
    if (target) RaiseLevels(step, {target->PickCompletelyRandomSkill()});
}

void RaiseLast(NodeStep &step, StoredBattlerData *target)
{
    if (target) RaiseLevels(step, {Last(target).value(0)});
}

void RaiseConsumable(NodeStep &step, StoredBattlerData *target)
{
    if (const HeldSkill skill = target ? target->RandomConsumableSkill() : nullptr) RaiseLevels(step, {skill});
}

// ---- states on skills

void Bind(NodeStep &step, StoredBattlerData *target, const Held &skills)
{
    if (skills.isEmpty()) return;
    const ExMasterData *effect = step.EffectRow();
    if (!effect) return;
    if (!effect->HasTag("ForSkill"))
        return BadContent::Report("a node \"" + step.Node.Type.Text() + "\" puts \"" + effect->ParamKey()
                                  + "\" on skills, where it can't be");
    const double value = step.Limit(step.Amount(*target), true);
    for (const HeldSkill &skill : skills) {
        if (N::Dice() < step.Node.ThisAccu())
            target->DealStateOnSkill(skill, effect, N::Int(value), step.Node.ThisTurn());
        else if (target != &step.User) step.User.AfterBeResisted(true);
    }
}

void AnnounceRemoved(StoredBattlerData &target, const ExMasterData *effect)
{
    if (!effect) return;
    target.PopLost(effect, true);
    BattleScreen::PlaySE(effect->IsGood() ? "audio.debuff" : "audio.buff");
}

void CureSkills(StoredBattlerData *target)
{
    for (const HeldSkill &skill : All(target))
        for (const StateRecord &state : skill->CureAllStates()) AnnounceRemoved(*target, state->ThisEffect());
}

void RemoveFromSkills(NodeStep &step, StoredBattlerData *target)
{
    const ExMasterData *effect = step.EffectRow();
    if (!effect) return;
    for (const HeldSkill &skill : All(target))
        if (skill->RemoveSpecificStates(step.Node.Effect)) AnnounceRemoved(*target, effect);
}

// ---- losing, forgetting and replacing

void Forget(StoredBattlerData *target)
{
    if (!target || target->Skills.isEmpty()) return;
    const HeldSkill skill = target->PickCompletelyRandomSkill();
    BattleScreen::PlaySE("audio.debuff");
    target->RemoveSkill(skill);
    target->SetCurrentParamList();
}

void Lose(NodeStep &step, StoredBattlerData *target, const Held &skills)
{
    if (skills.isEmpty()) return;
    if (N::Dice() < step.Node.ThisAccu()) {
        for (const HeldSkill &skill : skills) target->LoseSkill(skill);
    } else if (target != &step.User) {
        step.User.AfterBeResisted(true);
    }
}

// By another of the same rarity and category; its cooldown, level and states stay. Without one the skill stays too.
void Replace(NodeStep &step, StoredBattlerData *target, const Held &skills)
{
    if (skills.isEmpty()) return;
    for (const HeldSkill &skill : skills) {
        const ExMasterData *before = skill->ThisSkill();
        const ExMasterData *after =
            before ? MasterQuery::GetRandomSkillsPickup(before->Rarity(), {before->JobCategory()}).value(0) : nullptr;
        if (after) skill->SkillID = after->ID;
    }
    step.User.SortSKills();
    if (target->HasVisual()) target->AddPopupVisual(L::CL("-" + L::S("NM-Popup-SkillChanged"), "F0F"));
    BattleScreen::PlaySE("audio.debuff");
}

// ---- new ones

void UseLastCaptured(NodeStep &step)
{
    const auto &captured = step.User.LastCapturedSkill;
    const ExMasterData *skill = captured ? captured->ThisMaster() : nullptr;
    if (!skill) return;
    SkillNodes nodes = BattlerSkillNodeLogicDataEx::Convert(skill->SkillDetailByJson());
    if (nodes.removeIf([&](const SkillNode &node) { return node->Type == step.Node.Type; }))
        BadContent::Report("the captured skill " + skill->ID + " would use itself for ever");
    step.Later.append(nodes);
}

void GainConsume(NodeStep &step)
{
    StoredBattlerData &user = step.User;
    if (user.IsEnemy || !Run::CurrentChara) return;
    if (user.HasP("Earned") || user.Skills.size() > 4) {
        BattleScreen::PlaySE("audio.avoid");
        return user.PopWord("WORD_BATTLE_POP_MISS");
    }
    const int rarity = Run::CurrentChara->LuckedRangingValue(1, 4, -1);
    const ExMasterData *row = Masters::PickRand(MasterQuery::GetRandomConsumableList(rarity));
    if (!row) return;
    BattleScreen::PlaySE("audio.gold");
    auto skill = std::make_shared<StoredUsingSkillData>();
    skill->Init(user, row->ID);
    user.Skills.append(skill);
    if (UserData::ThisData()) {
        UserData::AddNewSkillToDict(row->ID);
        UserData::GainPickUpSkill();
    }
    user.SortSKills();
    if (BattleScreen::Shown()) BattleScreen::Shown()->SetPlayerSkillList();
}

}

// clang-format off
const NodeCases SkillListNodes{
    {"RedCD1", RedCD1},
    {"RedCDAll", RedCDAll},
    {"Slow", Slow},
    {"SelfSlow", SelfSlow},

    {"GainSkillLv", [](NodeStep &step) { RaiseOne(step, &step.User); }},
    {"GainSkillLvAll", [](NodeStep &step) { RaiseLevels(step, All(&step.User)); }},
    {"GainSkillLvLast", [](NodeStep &step) { RaiseLast(step, &step.User); }},
    {"OGainSkillLv", [](NodeStep &step) { RaiseOne(step, step.Opponent); }},
    {"OGainSkillLvAll", [](NodeStep &step) { RaiseLevels(step, All(step.Opponent)); }},
    {"OGainSkillLvLast", [](NodeStep &step) { RaiseLast(step, step.Opponent); }},
    {"AddConsumeNum", [](NodeStep &step) { RaiseConsumable(step, &step.User); }},
    {"OAddConsumeNum", [](NodeStep &step) { RaiseConsumable(step, step.Opponent); }},

    {"GainStRndSkill", [](NodeStep &step) { Bind(step, &step.User, One(&step.User)); }},
    {"GainStAllSkill", [](NodeStep &step) { Bind(step, &step.User, All(&step.User)); }},
    {"GainStLastSkill", [](NodeStep &step) { Bind(step, &step.User, Last(&step.User)); }},
    {"AddStRndSkill", [](NodeStep &step) { Bind(step, step.Opponent, One(step.Opponent)); }},
    {"AddStAllSkill", [](NodeStep &step) { Bind(step, step.Opponent, All(step.Opponent)); }},
    {"AddStLastSkill", [](NodeStep &step) { Bind(step, step.Opponent, Last(step.Opponent)); }},
    {"CureAllSkill", [](NodeStep &step) { CureSkills(&step.User); }},
    {"CureOAllSkill", [](NodeStep &step) { CureSkills(step.Opponent); }},
    {"RemoveStateAllSkill", [](NodeStep &step) { RemoveFromSkills(step, &step.User); }},
    {"RemoveStateOAllSkill", [](NodeStep &step) { RemoveFromSkills(step, step.Opponent); }},

    {"ForgetRand", [](NodeStep &step) { Forget(&step.User); }},
    {"OForgetRand", [](NodeStep &step) { Forget(step.Opponent); }},
    {"LostLastSkill", [](NodeStep &step) { Lose(step, &step.User, Last(&step.User)); }},
    {"LostRndSkill", [](NodeStep &step) { Lose(step, &step.User, One(&step.User)); }},
    {"LostAllSkill", [](NodeStep &step) { Lose(step, &step.User, All(&step.User)); }},
    {"LostLastSkillO", [](NodeStep &step) { Lose(step, step.Opponent, Last(step.Opponent)); }},
    {"LostRndSkillO", [](NodeStep &step) { Lose(step, step.Opponent, One(step.Opponent)); }},
    {"LostAllSkillO", [](NodeStep &step) { Lose(step, step.Opponent, All(step.Opponent)); }},
    {"SetRndSkill", [](NodeStep &step) { Replace(step, &step.User, One(&step.User)); }},
    {"SetAllRndSkill", [](NodeStep &step) { Replace(step, &step.User, All(&step.User)); }},
    {"SetORndSkill", [](NodeStep &step) { Replace(step, step.Opponent, One(step.Opponent)); }},
    {"SetOAllRndSkill", [](NodeStep &step) { Replace(step, step.Opponent, All(step.Opponent)); }},

    {"UseLastCaptured", UseLastCaptured},
    {"GainConsume", GainConsume},
};
// clang-format on
