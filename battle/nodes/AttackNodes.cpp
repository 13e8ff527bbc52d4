#include "BattlerPanel.h"
#include "L.h"
#include "N.h"
#include "NodeStep.h"
#include "Run.h"

// Hit points, shields and barriers.

namespace {

QString CauseOf(const StoredBattlerData &fighter)
{
    return fighter.LastUsedSkill ? fighter.LastUsedSkill->CauseName() : "";
}

// Rolls are made in a fixed order, also where their result can't matter any more.
void Attack(NodeStep &step)
{
    if (!step.Opponent) return;
    StoredBattlerData &user = step.User, &target = *step.Opponent;
    const BattlerSkillNodeLogicData &node = step.Node;
    const bool direct = !node.HasOption("Remote");
    user.Panel().PullImage();

    const int hit = user.CalcedHitrate(node, target), hitDraw = N::Dice();
    const double expected = step.Amount(target, false, true);
    if (hitDraw >= hit) return user.AfterMissed(expected);
    if (const int avoid = user.CalcedAvoidrate(&node, target); N::Dice() < avoid) return user.AfterBeAvoided(expected);
    if (const int parry = user.CalcedParryrate(&node, target); N::Dice() < parry)
        return user.AfterBeParried(direct, expected);

    BattleScreen::PlaySE(user.IsEnemy ? "audio.damaged" : "audio.damage");
    Run::Count(user.IsEnemy ? "TAKEHITNUM" : "HITNUM");
    target.Panel().ShakeFrame();

    bool blocked = false;
    const auto penetrates = [&] {
        const bool through = user.CanPenetrate();
        blocked |= !through;
        return through;
    };
    const int critical = user.CalcedCritrate(&node);
    bool crit = N::Dice() < critical || user.LastMod == "Fatal" || target.HasP("EF000186");  // Painted Target
    crit = crit && !user.HasP("IgnoreCrit2");
    if (N::Dice() < target.GetAvoidCriticalRate() && crit) crit = penetrates();

    double damage = step.Amount(target, crit, true);
    if (user.HasP("Dignity")) damage = N::Round(damage * 0.5);

    bool deadly = user.IsDeadlyBlow(node, target, crit);
    const bool resistsDeath = target.HasP("IsBossSpeed") || N::Dice() < target.GetAvoidCriticalRate();
    if (deadly && resistsDeath) deadly = penetrates();

    if (crit) {
        target.PopWord("WORD_BATTLE_POP_CRIT");
        target.Panel().TellNow();
        step.Wait = 0.6;
    }
    double dealt = damage;
    if (target.HasP("Unyielding") && !deadly) {
        dealt = N::Round(damage * 0.5);
        target.AddNewParam("Poison", N::Round(dealt / 10), 10);
    }
    if (blocked) target.PopWord("MasterName-EF000173");
    if (deadly) {
        target.PopWord("WORD_DEADLY");
        target.Panel().TellNow();
        dealt = user.ValueLimit(target.HP() + target.Shield(), true);
        BattleScreen::PlaySE("audio.slain");
        target.GainFreeKeys(Run::BATTLER_SLAIN_DEAD);
    }
    const double hurt =
        target.TakeDamage(dealt, node.HasOption("IgnoreArmor"), CauseOf(user), "", user.IsPenetrating());
    if (hurt > 0) step.ShowStrike(target, target.IsDead() ? 1 : hurt / target.MaxHP() + (crit ? 0.3 : 0));
    if (node.HasOption("Drain")) user.HealHP(damage);
    user.AfterAttackHit(damage, crit, direct);
}

void SelfDmg(NodeStep &step)
{
    StoredBattlerData &user = step.User;
    BattleScreen::PlaySE(user.IsEnemy ? "audio.damage" : "audio.damaged");
    user.Panel().ShakeFrame();
    const double damage = step.Amount(user, false, true);
    if (user.HasP("BloodPleasure") || user.HasP("MedicalTechnology")) {
        user.HealHP(user.MaxHP());
        if (user.HasP("MedicalTechnology")) user.AddNewParam("MaxHPRate", 25, 10);
    } else if (step.Opponent) {
        user.Panel().Strike("", user.TakeDamage(damage, false, CauseOf(user)) / user.MaxHP());
    }
    if (user.HasP("Bloodstream")) user.AddNewParam("Enpowered", 50, 25, 0, true, "Bloodstream");
}

void RedMaxHP(NodeStep &step)
{
    if (!step.Opponent) return;
    StoredBattlerData &target = *step.Opponent;
    const double loss = step.Amount(target);
    BattleScreen::PlaySE(step.User.IsEnemy ? "audio.damage" : "audio.damaged");
    target.Panel().ShakeFrame();
    step.ShowStrike(target, loss / target.MaxHP());
    target.PopWord("WORD_BATTLE_POP_RED_MAXHP", TextFormat::Number(loss));
    target.Panel().TellNow();
    target.SetMaxHP(std::min(target.MaxHP() - loss, target.MaxHP()));
}

void Heal(NodeStep &step)
{
    StoredBattlerData &user = step.User;
    BattleScreen::PlaySE("audio.heal");
    bool crit = false;
    if (user.HasP("Burstheal")) {
        const int draw = N::Dice();
        crit = draw < user.CalcedCritrate(&step.Node);
    }
    double amount = step.Amount(user, crit);
    if (crit) {
        if (Run::InRoom("RoomCold")) amount *= 3;
        user.PopWord("WORD_BATTLE_POP_CRIT");
        step.Wait = 0.6;
    }
    amount = step.Limit(amount, crit);
    if (user.HasP("Nofaith")) return;
    const double healed = user.HealHP(amount);
    if (healed <= 0) return;
    if (step.Opponent && user.HasP("Revelation")) step.Opponent->TakeDamage(healed, false, L::S("MasterName-EF000108"));
    if (step.Opponent && user.HasP("AngelArmy"))
        step.Opponent->TakeDamage(user.PVal("AngelArmy"), false, L::S("MasterName-EF000138"));
    if (user.HasP("EFJ00057")) user.AddNewParam("SkillBoost", 1, 2);  // Good Hands
}

void Shield(NodeStep &step)
{
    const double amount = step.Amount(step.User);
    BattleScreen::PlaySE("audio.buff");
    step.User.GainShield(amount);
    step.User.PopWord("WORD_BATTLE_POP_SHIELD");
    step.User.SetHPVisual();
}

void Barrier(NodeStep &step)
{
    const double amount = step.Amount(step.User);
    BattleScreen::PlaySE("audio.buff");
    step.User.GainBarrier(amount);
}

void OppoBarrier(NodeStep &step)
{
    const double amount = step.Amount(step.User);
    BattleScreen::PlaySE("audio.buff");
    if (step.Opponent) step.Opponent->GainBarrier(amount);
}

// Set to 0 without any of the rules of losing it.
void Strip(StoredBattlerData *target, void (StoredBattlerData::*set)(double), const char *nameKey)
{
    if (!target) return;
    if (target->HasVisual()) target->PopWord("WORD_BATTLE_POP_LOSE_GOOD", L::S(nameKey));
    BattleScreen::PlaySE("audio.debuff");
    (target->*set)(0);
    target->SetCurrentParamList();
}

void StripShield(StoredBattlerData *target) { Strip(target, &StoredBattlerData::SetShield, "MasterName-EF000023"); }
void StripBarrier(StoredBattlerData *target) { Strip(target, &StoredBattlerData::SetBarrier, "MasterName-EF000085"); }

}

// clang-format off
const NodeCases AttackNodes{
    {"Attack", Attack},
    {"SelfDmg", SelfDmg},
    {"RedMaxHP", RedMaxHP},
    {"Heal", Heal},
    {"Shield", Shield},
    {"Barrier", Barrier},
    {"OppoBarrier", OppoBarrier},
    {"Shield0", [](NodeStep &step) { StripShield(step.Opponent); }},
    {"Barrier0", [](NodeStep &step) { StripBarrier(step.Opponent); }},
    {"SelfShield0", [](NodeStep &step) { StripShield(&step.User); }},
    {"SelfBarrier0", [](NodeStep &step) { StripBarrier(&step.User); }},
};
// clang-format on
