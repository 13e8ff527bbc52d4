#include "AsyncManager.h"
#include "BattlerPanel.h"
#include "BrackwellCommonException.h"
#include "EffectRows.h"
#include "ExMasterData.h"
#include "L.h"
#include "Masters.h"
#include "N.h"
#include "Run.h"
#include "StoredBattlerData.h"
#include "StoredCharaData.h"
#include "ToastManager.h"
#include "UserData.h"

// ---- a use of a skill

// Told once in a player's life.
static void Hint(int turns, const char *onceKey, const char *textKey)
{
    if (Run::ContinuousTurn == turns && BattleScreen::Shown() && UserData::CheckStrKeyYet(onceKey))
        ToastManager::AddBody(L::S(textKey));
}

void StoredBattlerData::AnnounceSkill(const HeldSkill &skill, const QString &name)
{
    if (Run::CurrentChara) Run::CurrentChara->AddBlankBattleLogList();
    AddBattleLog(name);
    Panel().DoActionPopup(name);
    if (StoredBattlerData *opponent = Opponent()) opponent->SlayerCauseName = name;
    if (skill->IsUnderCooldown() && HasP("Markdown"))
        AddNewParam("Parry", 10 * skill->LastCooldown, 2, 0, true, "Markdown");
}

void StoredBattlerData::UseSkill(const HeldSkill &chosen, const Seconds &OnEnd)
{
    if (BattleScreen::Shown()) BattleScreen::Shown()->CloseRunSnap();
    const HeldSkill skill = chosen ? chosen : SelectedAbsoluteSkill();
    const ExMasterData *row = skill ? skill->ThisSkill() : nullptr;
    if (!row) return DoSkillEffect({}, false, OnEnd);
    LastMod = skill->ModKey();
    Run::LastAttacker = shared_from_this();
    Run::TempSelectedSkill.reset();
    ++Run::ContinuousTurn;
    if (!IsEnemy) {
        Hint(Masters::Values.ToastMsgPopTurnForPause, "Tuto-MenuOnAuto", "TEXT_ALERT_CAN_STOP_BATTLE_OPEN_MENU");
        if (!HasCurse("FSP00067"))  // No Way Back
            Hint(Masters::Values.ToastMsgPopTurnForEscape, "Tuto-CanEscape", "TEXT_ALERT_YOU_CAN_ESCAPE");
    }

    LastUsedSkill = skill;
    skill->SetCooldown();
    if (IsRemovingSkill(*skill)) ReduceSkillLevelByUsing(skill);
    UpdateSkillList();
    AnnounceSkill(skill, skill->DispName());
    const SkillNodes nodes = GetNewSkillEffects(skill);
    const bool isPlayer = !IsEnemy && UserData::ThisData();
    if (isPlayer) UserData::AddMissionsValue(row->UseTurn() ? "UseTurn-Skill" : "NoUseTurn-Skill", 1);
    if (!row->SlainSound().isEmpty()) BattleScreen::PlaySE(row->SlainSound());

    if (!CanUseSkill(*skill)) {
        if (BattleScreen::Shown()) ToastManager::AddBody(L::S("TEXT_ALERT_NOT_ENOUGH_BARRIER"));
        return DoSkillEffect({}, false, OnEnd);
    }
    UseSkillBarrierCost(*skill);
    DoSkillEffect(nodes, false, OnEnd);
    if (isPlayer) UserData::AddMissionsValue("UseSkill-" + skill->SkillID, Run::GainAchiveCount);
    Run::Count("USESKILLNUM");
}

// ---- the nodes of one use; repeated runs hold the same nodes

SkillNodes StoredBattlerData::GetNewSkillEffects(const HeldSkill &skill)
{
    SkillNodes nodes = skill->GetCurrentSkillEffects();
    for (int copies = LastMod == "Triple" ? 2 : LastMod == "Double" ? 1 : 0; copies > 0; --copies)
        nodes.append(skill->GetCurrentSkillEffects());
    nodes = SetAdditionalSkillEffectsByParam(skill, nodes);

    int boosts = 0;
    if (ActivateSkillBoost(*skill)) {
        RemoveTempParam("SkillBoost");
        boosts = LastMod == "Skillful" ? 2 : 1;
        if (HasP("Proficiency"))
            boosts += EffectRows::Row("Proficiency")->LeveledCurrentValue(int(PVal("Proficiency")));
        DoActionByActionTiming("SkillBoosted");
    }
    if (HasP("Animalization")) ++boosts;
    const SkillNodes once = nodes;
    for (int i = 0; i < boosts; ++i) nodes.append(once);
    // Measure Twice
    if (HasP("EFJ00058") && numSkillsEffectsHasSpecificType(nodes, "Shield") > 0) nodes.append(SkillNodes(nodes));
    return nodes;
}

bool StoredBattlerData::_ActivateSkillBoost_Absolute() { return CalcByActionTiming("SetSkillBoost", 0) > 0; }

bool StoredBattlerData::ActivateSkillBoost(const StoredUsingSkillData &skill)
{
    if (_ActivateSkillBoost_Absolute() || HasP("SkillBoost") || skill.ForceSkillBoost() || Run::InRoom("RoomOmen"))
        return true;
    if (HasP("SkillBoost%") && PVal("SkillBoost%") > N::Dice()) return true;
    return skill.SkillLevelPlus >= 1 && HasP("AcademicKnowledge")
        && N::Dice() < std::clamp(skill.SkillLevelPlus * EffectRows::LevelPower0("AcademicKnowledge"), 0, 95);
}

bool StoredBattlerData::SkillsCostNoTurn() const { return HasP("ShadowWalk") || HasP("Ninjutsu"); }

bool StoredBattlerData::TakesTurn(const StoredUsingSkillData *skill) const
{
    if (SkillsCostNoTurn()) return false;
    // Everything Takes Time
    if (HasP("Versus") || Run::DungeonValue("Versus") > 0 || HasCurse("FSP00048") || !skill) return true;
    return skill->ThisSkillUseTurn() && skill->ModKey() != "Handy";
}

bool StoredBattlerData::UseTurnCurrent() const { return TakesTurn(LastUsedSkill.get()); }

// ---- after an action, in this order

namespace {

using Battler = StoredBattlerData;

void Supply(Battler &self)
{
    const auto camp = Run::CurrentChara ? Run::CurrentChara->CampItem : nullptr;
    if (camp && self.LastMod == "Supplying") camp->ReduceCooldown(1, 0);
}

void WorsenPoison(Battler &self)
{
    if (self.HasCurse("FSP00054") && !self.HasP("Adaptability")) self.DamageOverTime *= 2;  // Weak Stomach
}

// With "Adaptability" it waits for a later action.
void SufferPoison(Battler &self)
{
    if (self.DamageOverTime <= 0 || self.HasP("Adaptability")) return;
    const double damage = std::exchange(self.DamageOverTime, 0);
    self.SlayerCauseName = L::S("MasterName-EFS00001");
    if (self.HasP("Impurity")) self.HealHP(damage);
    else if (self.TakeDamage(damage, self.OpponentHas("PoisonAlchemy"), self.SlayerCauseName) > 0)
        self.Panel().Strike("blow_poison", 0);
}

void Decay(Battler &self)
{
    Battler *opponent = self.Opponent();
    if (opponent && opponent->IsEnemy && self.HasP("Decay")) opponent->SetMaxHP(N::RatedPer(opponent->MaxHP(), 95.0));
}

void Materialize(Battler &self)
{
    if (self.HasP("Ghostbody") && self.HasP("Materialization")) self.SetCurrentParamList();
}

void Dazzle(Battler &self)
{
    if (Run::InRoom("RoomDazzling") && N::Dice() < Masters::Values.DazzlingEnableRate)
        self.AddNewParam("Invincible", 1, N::Dice(1, 6), 0, true, "RoomDazzling");
}

void Petrify(Battler &self)
{
    if (self.PetrifyOverTime > 0)
        self.AddNewParam("Petrify", std::exchange(self.PetrifyOverTime, 0), 10, 0, true, "PetrifyOT");
}

void PetrifyByCurse(Battler &self)
{
    if (self.HasCurse("Petrify"))
        self.AddNewParam("Petrify", self.GetSpreadCurseValue("Petrify"), 10, 0, true, "CursePetrify");
}

void StrengthenOpponent(Battler &self)
{
    if (!self.HasOpponent() || !self.HasCurse("FSP00049")) return;  // Good Teacher
    self.Opponent()->AddFoodParam("Enpowered", 10);
    self.Opponent()->AddFoodParam("DamageReduce", 5);
}

const ExMasterData *DrawSkill()
{
    try {
        return Run::CurrentChara->PickupRandomNewSkill(1, 4);
    } catch (const BrackwellCommonException &) {  // none fits
        return nullptr;
    }
}

// The used skill becomes another one, but none that is used up.
void ChangeSkill(Battler &self)
{
    if (self.LastMod != "Changing" || !Run::CurrentChara || !self.Skills.contains(self.LastUsedSkill)) return;
    for (int tries = 0; tries < 20; ++tries) {
        const ExMasterData *drawn = DrawSkill();
        if (!drawn || drawn->OnceOnly()) continue;
        self.LastUsedSkill->SkillID = drawn->ID;
        return self.UpdateSkillList();
    }
}

void TireOrLead(Battler &self)
{
    if (self.LastMod == "Ridiculous") self.AddCooldownToAllSkill(1);
    if (self.LastMod == "Leadership") self.ReduceCooldownToAllSkill(1, false, true);
}

void DieOfCooldownsInMelodyRoom(Battler &self)
{
    if (!Run::InRoom("RoomMelody") || self.TotalCooldownSum() < 50) return;
    self.SlayerCauseName = L::S("MasterName-RS000068");
    self.SetHP(0);
    self.SetHPVisual();
}

void CorrodeInPusRoom(Battler &self)
{
    if (!self.IsEnemy && Run::InRoom("RoomPus") && N::Dice() <= 9) self.DoAcidEffect();
}

void ActAgain(Battler &self)
{
    if (self.IsEnemy || !self.LastUsedSkill || !self.HasP("AddAction") || !self.UseTurnCurrent()) return;
    if (N::Dice() >= self.PPowByLv("AddAction", 0)) return;
    self.SetActOrder(self.ActOrder() - 1);
    self.PopWord("WORD_BATTLE_POP_ADD_ACTION");
}

void WearSkill(Battler &self)
{
    if (const auto skill = self.LastUsedSkill) skill->AfterUsingThis();
}

struct Step {
    const char *Label;
    void (*Do)(Battler &);
};
// clang-format off
constexpr Step steps[] = {
    {"Supplying", Supply},
    {"FSP00054", WorsenPoison},  // Weak Stomach
    {"Impurity", SufferPoison},
    {"Decay", Decay},
    {"Materialization", Materialize},
    {"RoomDazzling", Dazzle},
    {"PetrifyOT", Petrify},
    {"Spcurse Petrify", PetrifyByCurse},
    {"FSP00049", StrengthenOpponent},  // Good Teacher
    {"LastMod-Changing", ChangeSkill},
    {"Ridiculous", TireOrLead},
    {"RoomMelody", DieOfCooldownsInMelodyRoom},
    {"RoomPus", CorrodeInPusRoom},
    {"AddAction?", ActAgain},
    {"AfterUsingThis", WearSkill},
};
// clang-format on

}

// A failure is reported with the step it came from, and the battle goes on.
void StoredBattlerData::AfterUseSkill(const Action &OnEnd)
{
    const char *label = "";
    try {
        for (const Step &step : steps) {
            label = step.Label;
            step.Do(*this);
        }
        label = "UseSkill";
        DoActionByActionTiming("UseSkill", OnEnd);
        LastMod = {};
    } catch (const std::exception &failure) {
        Run::GetErrorOnBattleFunc(failure, label);
        AsyncManager::AddAction(OnEnd);
    }
}
