/*
 * Carries out the aftermath of a blow once its outcome is known, with one entry point each for a
 * hit, a parry, an avoided blow and a miss. All four run on the striker and look up the foe
 * through Opponent(). On a hit the foe's answers to contact come first, then the states and
 * cooldowns put on the foe, partly read from the two mark tables, then the remaining perks of
 * either side. A parry or an avoided blow skips the tables and goes through the shared Dodge
 * display.
 */
#include "BattlerPanel.h"
#include "DebugHelper.h"
#include "EffectRows.h"
#include "N.h"
#include "Run.h"
#include "StoredBattlerData.h"

// What follows a hit, a parry, an avoided or a missed blow: "self" struck, "foe" was struck. The states that they get
// here take effect with the end of the step.

namespace {

using Battler = StoredBattlerData;

// Shortens the wait of the skills that carry the given mod and leaves the others alone; min is
// passed on as the floor. SetVisualInstantly() runs even when no skill matched.
void Hurry(Battler &fighter, SkillModKey mod, int turns, int min)
{
    for (const auto &skill : std::as_const(fighter.Skills))
        if (skill->ModKey() == mod) skill->ReduceCooldown(turns, min);
    fighter.SetVisualInstantly();
}

// At least 1, so a perk held with a small value still counts as one full stack.
double StacksUpToThree(const Battler &fighter, ParamKey perk) { return N::Range(1.0, fighter.PVal(perk), 3.0); }

// ---- states that a hit leaves on the foe

struct Mark {
    // Mod is looked at first, then Curse, then Has, so an entry fills in just one of them. Grows
    // needs Has, because the stacks are read from that perk.
    SkillModKey Mod = {};  // by the mod of the skill in use,
    ParamKey Has = {};     // by what self has,
    CurseKey Curse = {};   // or by the foe's burden
    ParamKey State = {};
    double Value = 0;
    int Turns = 0;
    bool Grows = false;  // up to three times the value, but only on a foe without the state
};

// clang-format off
constexpr Mark marks[] = {
    {.Has = "AddWeaken", .State = "Weaken", .Value = 15, .Turns = 5, .Grows = true},
    {.Mod = "Nicking", .State = "Weaken", .Value = 5, .Turns = 25},
    {.Has = "AddFragile", .State = "DamageGain", .Value = 15, .Turns = 5, .Grows = true},
    {.Mod = "Sheldodge", .State = "DamageGain", .Value = 5, .Turns = 25},
    {.Curse = "FSP00043", .State = "DamageGain", .Value = 10, .Turns = 25},  // Bruised Fruit
    {.Has = "Storm", .State = "DamageGain", .Value = 50, .Turns = 3},
    {.Has = "AddLongDebuff", .State = "DamageGain", .Value = 25, .Turns = 15},
    {.Has = "AddBlind", .State = "Blind", .Value = 15, .Turns = 5, .Grows = true},
    {.Mod = "Dazzling", .State = "Blind", .Value = 5, .Turns = 25},
    {.Has = "AddPollution", .State = "Pollution", .Value = 35, .Turns = 5, .Grows = true},
    {.Mod = "Infect", .State = "Pollution", .Value = 10, .Turns = 25},
    {.Has = "AddBind", .State = "Bind", .Value = 35, .Turns = 5, .Grows = true},
    {.Mod = "Bound", .State = "Bind", .Value = 10, .Turns = 25},
    {.Mod = "Petrify", .State = "Petrify", .Value = 5, .Turns = 25},
    {.Has = "AddBindS", .State = "Bind", .Value = 25, .Turns = 15},
};
// clang-format on
// clang-format off
constexpr Mark lateMarks[] = {
    {.Mod = "Slowing", .State = "Slow", .Value = 1, .Turns = 5},
    {.Has = "AddBleed", .State = "Bleed", .Value = 35, .Turns = 5, .Grows = true},
    {.Mod = "Sharp", .State = "Bleed", .Value = 10, .Turns = 25},
};
// clang-format on

template<size_t count> void Leave(const Mark (&list)[count], Battler &self, Battler &foe)
{
    // The entries don't exclude one another. On a foe without Bind, AddBind at 2 leaves 35 * 2 =
    // 70 for 5 turns, while the mod Bound leaves 10 for 25 turns, both before
    // OppoDealingParamValue() scales them.
    for (const Mark &mark : list) {
        if (!(mark.Mod.IsEmpty() ? mark.Curse.IsEmpty() ? self.HasP(mark.Has) : foe.HasCurse(mark.Curse)
                                 : self.LastMod == mark.Mod))
            continue;
        // Keeps the growing states from piling up on themselves; plain entries are added again on
        // each hit.
        if (mark.Grows && foe.HasP(mark.State)) continue;
        foe.AddNewParam(mark.State,
            self.OppoDealingParamValue(mark.Value * (mark.Grows ? StacksUpToThree(self, mark.Has) : 1)), mark.Turns);
    }
}

void Poison(Battler &self, Battler &foe)
{
    // Takes a share of the foe's maximum HP, so the poison keeps its weight against large foes.
    // With 500 HP, AddPoison at 2 gives 0.06 * 500 = 30 before scaling.
    const auto poison = [&](double share, int turns) {
        foe.AddNewParam("Poison", self.OppoDealingParamValue(N::Round(foe.MaxHP() * share)), turns);
    };
    if (self.HasP("AddPoison") && !foe.HasP("Poison")) poison(0.03 * StacksUpToThree(self, "AddPoison"), 5);
    if (self.LastMod == "Poisonous") poison(0.01, 20);
    if (DebugHelper::CanUse) DebugHelper::W(self.ByName + " PoisonPile? " + QString::number(self.PVal("PoisonPile")));
    if (self.HasP("PoisonPile")) poison(0.05, 5);
}

void SlowAndCapture(Battler &self, Battler &foe)
{
    if (self.HasP("AddSlow") && !foe.HasP("Slow"))
        foe.AddNewParam("Slow", self.OppoDealingParamValue(self.ReachesLevel2("AddSlow") ? 2 : 1),
            self.ReachesLevel1("AddSlow") ? 10 : 5);
    if (self.HasP("AddCapture") && !foe.HasP("Capture")) {
        // Fractions of a stack are cut off and the third stack brings 10 extra: 15, 30, then 55
        // percent.
        const double chance = 15 * int(StacksUpToThree(self, "AddCapture")) + (self.PVal("AddCapture") >= 3 ? 10 : 0);
        if (N::Dice() < chance) foe.AddNewParam("Capture", 1, 1);
    }
    if (self.LastMod == "Capturing") foe.AddNewParam("Capture", 1, 1);
}

// ---- turns that a hit takes from the foe's skills

void SlowFoesSkills(Battler &self, Battler &foe, bool crit)
{
    if (crit && self.HasP("Diamonddust")) {
        for (int i = 0; i < 3; ++i) foe.PopCooldown("WORD_BATTLE_POP_GAIN_BAD");
        for (const char *reason : {"Diamonddust1", "Diamonddust2", "Diamonddust3"})
            foe.AddCooldownToRandomSkill(5, reason);
    }
    Leave(lateMarks, self, foe);
    if (self.HasP("Entangle") && N::Dice() < 35 * StacksUpToThree(self, "Entangle")) {
        foe.PopCooldown("WORD_BATTLE_POP_GAIN_BAD");
        foe.AddCooldownToRandomSkill(1, "Entangle");
    }
    if (self.LastMod == "Stunning") {
        foe.PopCooldown("WORD_BATTLE_POP_GAIN_BAD");
        foe.AddCooldownToRandomSkill(1);
    }
}

// ---- touching

bool Touches(const Battler &self, bool direct) { return direct && self.LastMod != "Remote"; }

// Contact is required: an indirect blow or the mod Remote escapes the reflection, as does
// Adaptability. Either mirror perk turns the damage round onto the foe that reflected it.
void MeetReflect(Battler &self, Battler &foe, bool direct)
{
    const double damage = foe.GetReflectDamage();
    if (damage <= 0 || self.HasP("Adaptability") || !Touches(self, direct)) return;
    if (self.HasP("Mirror") || self.HasP("Mirror2")) foe.TakeDamageBecause("MasterName-EF000075", damage);
    else self.TakeDamageBecause("MasterName-EF000036", damage);
}

// Common ending for parried and avoided blows. The expected damage goes only to the log; nothing
// is taken from HP here.
void Dodge(Battler &foe, double expected, const char *sound, const char *wordKey)
{
    BattleScreen::PlaySE(sound);
    foe.Panel().PushImage();
    foe.AddExpectedDamageLog(expected);
    foe.PopWord(wordKey);
    foe.Panel().TellNow();
}

}

// Without an opponent nothing happens at all, not even the striker's own gains such as Fullforce.
void StoredBattlerData::AfterAttackHit(double damage, bool crit, bool direct)
{
    StoredBattlerData *opponent = Opponent();
    if (!opponent) return;
    StoredBattlerData &foe = *opponent;
    MeetReflect(*this, foe, direct);
    if (const double needle = foe.GetPoisonNeedleDamage();
        needle > 0 && !HasP("Adaptability") && Touches(*this, direct))
        AddNewParam("Poison", OppoDealingParamValue(needle), OppoDealingParamValue(5));
    if (foe.HasP("Evileye") && Touches(*this, direct)) AddNewParam("Petrify", foe.PVal("Evileye"), 10);
    if (foe.HasP("Thorn") && foe.PVal("Thorn") > N::Dice())
        foe.AddNewParam("Reflect", OppoDealingParamValue(N::Round(foe.PVal("STR") * 0.5)), 2);

    Poison(*this, foe);
    Leave(marks, *this, foe);
    SlowAndCapture(*this, foe);
    SlowFoesSkills(*this, foe, crit);
    if (HasP("AddAcid") && N::Dice() > PVal("AddAcid")) foe.DoAcidEffect();

    if (HasP("Fullforce")) AddNewParam("Enpowered", 100, 2);
    // Two different sides: being hit hurries the foe's Reactive skills, while a critical hurries
    // the striker's Fire skills, with a floor of 1 instead of 0.
    Hurry(foe, "Reactive", 1, 0);
    if (crit) Hurry(*this, "Fire", 2, 1);
    // A sixteenth of the damage: 80 gives back 5.
    if (damage > 0 && LastMod == "Draining") HealHP(N::Round(damage * 0.0625));
    if (HasP("Vampire")) HealHP(N::RatedPer(damage, PVal("Vampire")));
    if (foe.HasP("Counter") && foe.PVal("Counter") > N::Dice()) foe.ReduceCooldownToAllSkill(1, true, true);
    if (crit && HasP("Lightning")) AddNewParam("Critical", 25, 10);
    if (foe.HasP("GritOfViking")) foe.AddNewParam("Autoheal", N::Round(damage / 5), 5);
    if (foe.HasP("DamageAbsorb") && foe.HasP("DamageReduce"))
        foe.AddNewParam("DamageReduce", foe.PVal("DamageReduce"), int(foe.PVal("DamageAbsorb")));
}

// A parried blow still counts as contact, so reflection and the poison needle answer it as they do
// a hit.
void StoredBattlerData::AfterBeParried(bool direct, double damage)
{
    StoredBattlerData *opponent = Opponent();
    if (!opponent) return;
    StoredBattlerData &foe = *opponent;
    MeetReflect(*this, foe, direct);
    if (const double needle = foe.GetPoisonNeedleDamage();
        needle > 0 && !HasP("Adaptability") && Touches(*this, direct))
        AddNewParam("Poison", needle, 5, 0, true, "PoisonNeedle");
    if (foe.HasP("Willow")) TakeDamageBecause("MasterName-EF000135", foe.PVal("Willow"));
    if (foe.HasP("Swordsmanship"))
        foe.AddNewParam("Enpowered", foe.PVal("Swordsmanship"), EffectRows::LevelPower0("Swordsmanship"));
    Hurry(foe, "Earth", 1, 1);
    Dodge(foe, damage, "audio.parry", "WORD_BATTLE_POP_PARRY");
    // IsEnemy speaks of the striker, so this counts the parries made against enemies.
    if (IsEnemy) Run::Count("PARRYNUM");
}

void StoredBattlerData::AfterBeAvoided(double damage)
{
    StoredBattlerData *opponent = Opponent();
    if (!opponent) return;
    StoredBattlerData &foe = *opponent;
    if (foe.HasP("Whirlwind")) TakeDamageBecause("MasterName-EF000136", foe.PVal("Whirlwind"));
    if (foe.HasP("AvoidCounter")) foe.ReduceCooldownToAllSkill(foe.PVal("AvoidCounter"), true, true);
    Hurry(foe, "Wind", 1, 1);
    if (foe.HasP("Formidability")) foe.AddNewParam("Critical", 100, 2);
    // In RoomRuin the one who avoids pays, scaled by that fighter's level; on a plain miss the
    // striker pays.
    if (Run::InRoom("RoomRuin")) foe.TakeDamageBecause("MasterName-RS000029", LevelRatedValue(25, foe.level));
    // The perk's value serves as the number of turns here, whereas Adrenaline's below is the
    // strength and its turns come from EffectRows.
    if (foe.HasP("Afterimage")) foe.AddNewParam("Invincible", 1, int(foe.PVal("Afterimage")));
    if (foe.HasP("Adrenaline"))
        foe.AddNewParam("Sniping", foe.PVal("Adrenaline"), EffectRows::LevelPower0("Adrenaline"));
    Dodge(foe, damage, "audio.avoid", "WORD_BATTLE_POP_AVOID");
    if (IsEnemy) Run::Count("AVOIDNUM");
}

// Unlike the other three, this works without an opponent: charge, room damage, sound and count
// belong to the striker, and only the log and the popup need a foe.
void StoredBattlerData::AfterMissed(double damage)
{
    if (HasP("Fullcharge")) AddNewParam("Charged", 1, 2);
    if (Run::InRoom("RoomRuin")) TakeDamageBecause("MasterName-RS000029", LevelRatedValue(25, level));
    BattleScreen::PlaySE("audio.avoid");
    if (StoredBattlerData *foe = Opponent()) {
        foe->AddExpectedDamageLog(damage);
        foe->PopWord("WORD_BATTLE_POP_MISS");
        foe->Panel().TellNow();
    }
    if (!IsEnemy) Run::Count("MISSNUM");
}
