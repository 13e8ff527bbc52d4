#include "Cases.h"
#include "EffectRows.h"
#include "ExMasterData.h"
#include "Masters.h"
#include "N.h"
#include "NumberSet.h"
#include "Random.h"
#include "Run.h"
#include "StoredBattlerData.h"
#include "StoredCharaData.h"
#include "UserData.h"

namespace {

using Battler = StoredBattlerData;

// Where an amount goes on after its basis: to what changes damage, or straight to the limits.
enum class Then { Modifiers, Final };

struct Base {
    double Amount;
    Then Next;
};
using BasisFunction = Base (*)(double amount, const Battler &self, const Battler &target);

Base Share(double amount, double of, Then next = Then::Final) { return {amount * of / 100, next}; }

double ValueOf(const Battler *fighter, double (Battler::*value)() const) { return fighter ? (fighter->*value)() : 0; }

// clang-format off
const Cases<NodeBasis, BasisFunction> bases{
    {"Level", [](double amount, const Battler &self, const Battler &) {
        return Base{Battler::LevelRatedValue(amount, self.Level(), 1) * (self.HasP("Fertility") ? 2 : 1), Then::Modifiers};
    }},
    {"Shield", [](double amount, const Battler &self, const Battler &) { return Share(amount, self.Shield(), Then::Modifiers); }},
    {"Barrier", [](double amount, const Battler &self, const Battler &) { return Share(amount, self.Barrier(), Then::Modifiers); }},
    {"OShield", [](double amount, const Battler &self, const Battler &) { return Share(amount, ValueOf(self.Opponent(), &Battler::Shield), Then::Modifiers); }},
    {"OBarrier", [](double amount, const Battler &self, const Battler &) { return Share(amount, ValueOf(self.Opponent(), &Battler::Barrier), Then::Modifiers); }},
    {"Poison", [](double amount, const Battler &self, const Battler &) { return Share(amount, self.PVal("Poison"), Then::Modifiers); }},
    {"OppoPoison", [](double amount, const Battler &self, const Battler &) {
        return Share(amount, self.Opponent() ? self.Opponent()->PVal("Poison") : 0, Then::Modifiers);
    }},
    {"Const", [](double amount, const Battler &, const Battler &) {
        return Base{Run::RoomColor() == 7 ? N::Round(amount * 1.15f) : amount, Then::Final};
    }},
    {"HPRate", [](double amount, const Battler &, const Battler &target) { return Share(amount, target.HP()); }},
    {"MaxHPRate", [](double amount, const Battler &, const Battler &target) { return Share(amount, target.MaxHP()); }},
    {"SelfHPRate", [](double amount, const Battler &self, const Battler &) { return Share(amount, self.HP()); }},
    {"SelfMaxHPRate", [](double amount, const Battler &self, const Battler &) { return Share(amount, self.MaxHP()); }},
    {"CDSum", [](double amount, const Battler &self, const Battler &) { return Share(amount, self.TotalCooldownSum()); }},
    {"OCDSum", [](double amount, const Battler &self, const Battler &) { return Share(amount, self.Opponent() ? self.Opponent()->TotalCooldownSum() : 0); }},
    {"PossSS", [](double amount, const Battler &self, const Battler &) {
        return Share(amount, self.IsEnemy || !UserData::ThisData() ? 0 : UserData::CurrentSoulstone());
    }},
    {"PossFoD", [](double amount, const Battler &self, const Battler &) {
        return Share(amount, self.IsEnemy || !UserData::ThisData() ? 0 : UserData::FoD().Current());
    }},
    {"Progress", [](double amount, const Battler &, const Battler &) { return Share(amount, Run::CurrentChara ? Run::CurrentChara->ProgressSum : 0); }},
    {"PassiveNum", [](double amount, const Battler &self, const Battler &) { return Share(amount, self.FoodParamList.size()); }},
    {"OPassiveNum", [](double amount, const Battler &self, const Battler &) { return Share(amount, self.Opponent() ? self.Opponent()->FoodParamList.size() : 0); }},
    {"Reflect", [](double amount, const Battler &self, const Battler &) { return Share(amount, self.GetReflectDamage()); }},
};
// clang-format on

bool IsStat(NodeBasis basis)
{
    constexpr NodeBasis stats[] = {"STR", "DEX", "INT", "PIE", "AllSum", "MaxParam"};
    return std::find(std::begin(stats), std::end(stats), basis) != std::end(stats);
}

double LessBy(double percent, double amount) { return amount * (100 - percent) / 100; }
double MoreBy(double percent, double amount) { return amount * (100 + percent) / 100; }

// ---- the node's power, by the skill that it belongs to

double BySkill(double amount, BattlerSkillNodeLogicData &node, const Battler &self)
{
    const SkillModKey mod = self.LastMod;
    if (self.HasP("Juggling") && self.LastUsedSkill && self.LastUsedSkill->UseOnceOnly()) amount *= 2;
    if (mod == "Sure" && self.HP() >= self.MaxHP()) amount *= 1.5;
    if (Run::Theme() == "DoubleVal") amount *= 2;
    if (self.HasP("HeavyArm")) amount = MoreBy(self.TotalCooldownSum() * EffectRows::LevelPower0("HeavyArm"), amount);
    if (const Battler *opponent = self.Opponent(); opponent && self.HasP("Knowledge")) {
        const auto &states = opponent->TempParamList;
        amount *= 0.5 * double(std::count_if(states.cbegin(), states.cend(), [](const StateRecord &state) {
            return !state->IsGood();
        })) + 1;
    }
    if (mod == "Lucktry")
        amount = N::Round(amount * (N::Dice() < 30 ? Random::Range(1.25, 3) : Random::Range(0.5, 0.75)));
    return StoredUsingSkillData::PowerByMod(mod, amount, node.Relate);
}

// ---- blows that a stat carries

double PastArmour(double amount, const Battler &self, const Battler &target)
{
    const bool unhurt = target.HP() >= target.MaxHP();
    const double armour = Battler::LevelRatedValue(target.PVal("Armor"), 1, self.Level());
    amount = LessBy(N::Range(0.0, armour, 100.0), amount);
    if (target.IsInCrisis("ArmorinCrisis")) amount *= 0.5;
    amount = LessBy(target.PVal("DamageReduce"), amount);
    amount = LessBy(N::Round(std::min(target.PVal("Parry") * target.PVal("CrossBlock") / 100, 95.0)), amount);
    if (target.IsEnemy) amount *= 1 - 0.25 * self.GetSpreadCurseValue("Shield");
    if (target.Shield() > 0 && target.HasP("Hardshield")) amount *= 0.7f;
    if (target.HasP("Dignity")) amount *= 0.5;
    if (unhurt) amount = LessBy(target.PVal("Refuge"), amount);
    if (unhurt && target.HasP("Refuge2")) {
        if (target.ReachesLevel2("Refuge2")) amount *= 0.25;
        amount *= target.ReachesLevel1("Refuge2") ? 0.5 : 0.75;
    }
    if (target.HasP("Fierce")) amount *= 0.25;
    if (target.HasP("Peaceful")) amount *= 0.5;
    if (!self.IsEnemy && Run::InRoom("RoomDoll")) amount *= 0.5;
    return amount;
}

double ByStat(
    double amount, const BattlerSkillNodeLogicData &node, const Battler &self, const Battler &target, bool forDamage)
{
    double stat = 0;
    if (node.Relate == "MaxParam" || self.HasP("Almighty")) stat = self.GetMaxBaseParamValue();
    else if (node.Relate != "AllSum") stat = self.GetBaseParamValue(ParamKey(node.Relate));
    else
        for (const ParamKey key : {ParamKey("STR"), ParamKey("DEX"), ParamKey("INT"), ParamKey("PIE")})
            stat += self.GetBaseParamValue(key);

    amount = amount * stat / 100;
    amount = LessBy(self.PVal("Weaken"), amount);
    double enpowered = self.PVal("Enpowered");
    if (self.HasP("SwordDrawing")) enpowered = N::Round(MoreBy(EffectRows::LevelPower0("SwordDrawing"), enpowered));
    amount = MoreBy(enpowered, amount) + self.PVal("EnpoweredValue");
    if (self.HasP("DragonGod")) amount += std::max(self.GetReflectDamage(), 0.0);

    const bool penetrates = self.CanPenetrate();  // drawn for every blow
    if (&target != &self && forDamage && !penetrates && !node.HasOption("IgnoreArmor") && self.LastMod != "Penetrating"
        && !target.HasP("Mindseye"))
        amount = PastArmour(amount, self, target);

    if (target.HasP("Rage")) amount *= 2;
    if (target.HasP("Unrest")) amount *= 4;
    if (self.HasP("Frenzy")) amount *= 2;
    if (self.HasP("CostofPower")) amount *= 2;
    if (self.HasP("Hatred")) amount *= (300 - 200 * double(float(self.HP() / self.MaxHP()))) / 100;
    return amount * (90 + N::Dice(-10, 11)) / 100;
}

double ByFighters(double amount, const BattlerSkillNodeLogicData &node, const Battler &self, const Battler &target)
{
    if (self.HasP("Berserker") || self.OpponentHas("Berserker")) amount *= 2;
    if (node.ThisAccu() < 90 && self.HasP("Superstrength")) amount *= 1.5;
    amount = MoreBy(target.PVal("DamageGain"), amount);
    if (target.Shield() <= 0 && target.Barrier() <= 0 && self.HasP("Murderer")) amount *= 3;
    return amount;
}

double ByCritical(double amount, const BattlerSkillNodeLogicData &node, const Battler &self)
{
    amount = MoreBy(self.PVal("Sniping") + 100, amount);
    if (Run::InRoom("RoomCold")) amount *= 3;
    return node.HasOption("Critx3") ? amount * 3 : amount;
}

}

// ---- the amount of a node

double StoredBattlerData::CalcedDamage(
    BattlerSkillNodeLogicData &node, StoredBattlerData &target, bool Critical, bool ForDamage)
{
    if (node.Relate == "AbsConst") return node.Power.value_or(0);
    Base base{BySkill(node.Power.value_or(0), node, *this), Then::Modifiers};
    if (IsStat(node.Relate)) base.Amount = ByStat(base.Amount, node, *this, target, ForDamage);
    else if (const BasisFunction basis = bases.Find(node.Relate)) base = basis(base.Amount, *this, target);
    else if (const ParamKey param(node.Relate); EffectRows::Row(param)) base = Share(base.Amount, PVal(param));

    double amount = base.Amount;
    if (base.Next == Then::Modifiers) {
        if (ForDamage && LastMod == "Demon") return 666;
        if (ForDamage) amount = ByFighters(amount, node, *this, target);
        if (Critical) amount = ByCritical(amount, node, *this);
        if (OpponentHas("EF000189")) amount *= (9 * PVal("EF000190") + 10) / 100;  // Half Here, Far Echo
    }
    if (HasP("Transformation")) amount *= 2;
    if (ForDamage && LastMod == "Venom") amount = (target.maxHP + target.shield) * 0.1f;
    if (ForDamage && HasP("Corpsecrusher")) amount = (target.maxHP + target.shield) * 0.25;
    return N::Round(std::max(ValueLimit(amount, Critical), 1.0));
}

// ---- blows that kill whatever is left

bool StoredBattlerData::IsDeadlyBlow(const BattlerSkillNodeLogicData &node, StoredBattlerData &target, bool crit)
{
    double factor = 1;
    if (HasP("InvitationToDeath") && (target.shield >= target.hp || target.barrier >= 9))
        factor = EffectRows::LevelPower0("InvitationToDeath") + 1;
    if (Run::InRoom("RoomCorpses")) factor += 2;
    if (node.HasOption("Deadly")) return true;

    const StoredBattlerData &opponent = HasOpponent() ? *Opponent() : target;
    const float left = float(opponent.hp / opponent.maxHP * 100);
    if (HasP("Endofdream") && opponent.hp < opponent.maxHP * 0.5) return true;
    if (HasP("Finishblow")
        && left < factor
                      * (ReachesLevel2("Finishblow")    ? 33
                          : ReachesLevel1("Finishblow") ? 25
                                                        : 20))
        return true;
    if (LastMod == "Finishing" && opponent.hp < opponent.maxHP * 0.2 && left < factor * 20) return true;
    if (HasP("LifeAbsorption") && HasP("Vampire") && N::Range(1.0, PVal("Vampire"), 95.0) > N::Dice()) return true;

    const auto strikes = [&](double chance) { return chance >= 1 && N::Dice() < factor * chance; };
    if ((HasP("Deadly") || HasP("HiddenHand"))
        && strikes(N::Round(std::min(PVal("Deadly") + (HasP("HiddenHand") ? barrier : 0), 95.0))))
        return true;
    if (HasP("Execution") && opponent.hp < opponent.maxHP * 0.3 && strikes(N::Round(30 - 100 * hp / maxHP)))
        return true;
    // One Bad Moment
    if (opponent.HasCurse("FSP00040") && strikes(Masters::Values.SpreadCurseSuddenDeathRate)) return true;
    return crit && HasP("Initiation") && strikes(EffectRows::LevelPower0("Initiation"));
}

// ---- further blows

double StoredBattlerData::GetPursuitDamage() const
{
    double damage = PVal("Pursuit");
    if (HasP("PursuitRate")) damage = N::Round(MoreBy(PVal("PursuitRate"), damage));
    if (HasCurse("FSP00069")) damage = 0;  // One at a Time
    if (HasP("AerialSlash")) damage += shield * EffectRows::LevelPower0("AerialSlash") / 100;
    return damage;
}

double StoredBattlerData::GetReflectDamage() const
{
    double damage = PVal("Reflect");
    if (HasP("GiantAnger")) damage += hp * EffectRows::LevelPower0("GiantAnger") / 100;
    if (HasP("ReflectRate")) damage = N::Round(MoreBy(PVal("ReflectRate"), damage));
    if (HasP("Cristic08") && HasP("Runaway"))
        damage = N::RatedPer(damage, double(EffectRows::LevelPower0("Cristic08")));
    if (HasCurse("FSP00024") || Run::InRoom("RoomDojo")) damage = 0;  // Matt Finish
    if (HasP("Crusader") && HasP("DamageReduce")) damage = N::Round(MoreBy(PVal("DamageReduce"), damage));
    if (Run::InRoom("RoomVine")) damage *= 2;
    if (HasP("BlindBelief")) damage *= 2;
    return damage;
}

double StoredBattlerData::GetPoisonNeedleDamage() const { return PVal("Poisonedneedle"); }
bool StoredBattlerData::CanHiddenBlade() const { return std::min(PVal("Hiddenblade2"), 100.0) > N::Dice(); }
