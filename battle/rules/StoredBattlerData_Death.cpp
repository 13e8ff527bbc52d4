#include "GameVariables.h"
#include "Masters.h"
#include "N.h"
#include "Run.h"
#include "StoredBattlerData.h"

// What a death brings upon the killer, in this order; also when the dead one comes back afterwards.

namespace {

using Battler = StoredBattlerData;

double AllOf(const Battler &fighter) { return fighter.HP() + fighter.Shield(); }

// Thrown like an ailment.
bool Resists(Battler &dying, Battler &killer, int bonus = 0)
{
    const int rate = dying.CalcedAilmentHitrate(nullptr, killer) + bonus;
    const bool resisted = N::Dice() >= rate || killer.BarrierActivate();
    if (resisted) killer.PopWord("WORD_BATTLE_POP_RESIST");
    return resisted;
}

void DeathAgony(Battler &dying, Battler &killer)
{
    dying.PopWord("WORD_BATTLE_DEATH_AGONY");
    const int avoid = dying.CalcedAvoidrate(nullptr, killer);
    if (N::Dice() < avoid) killer.PopWord("WORD_BATTLE_POP_MISS");
    else killer.TakeDamageBecause("MasterName-EF000139", N::RatedPer(AllOf(killer), dying.PVal("DeathAgony")));
}

void Grudge(Battler &dying, Battler &killer)
{
    killer.PopWord("WORD_BATTLE_GRUDGE");
    if (!Resists(dying, killer)) killer.AddCooldownToRandomSkill(dying.PVal("Grudge"), "Grudge");
}

void Sticky(Battler &dying, Battler &killer)
{
    dying.PopWord("WORD_BATTLE_STICKY");
    if (!Resists(dying, killer)) killer.AddNewParam("Slow", dying.PVal("Sticky"), 10, 0, true, "Sticky");
}

void Solute(Battler &dying, Battler &killer)
{
    dying.PopWord("WORD_BATTLE_SOLUTE");
    if (!Resists(dying, killer, int(dying.PVal("Solute")) - 100)) killer.DoAcidEffect();
}

void Stun(Battler &, Battler &killer)
{
    killer.PopWord("WORD_DUNGEON_HARD");
    for (int count = 0; count < Run::DungeonValue("Stun"); ++count)
        killer.AddCooldownToRandomSkill(Masters::Values.CooldownAddOnNightmare);
}

void LeaveStates(Battler &dying, Battler &killer)
{
    killer.TempParamList.append(std::exchange(dying.TempParamList, {}));
}

struct Row {
    bool (*Applies)(const Battler &dying, const Battler &killer);
    void (*Do)(Battler &dying, Battler &killer);
    bool OnlyByBlow = true;  // not when something else had brought it to 0 before
};

// clang-format off
const Row rows[] = {
    {[](const Battler &dying, const Battler &) { return dying.HasP("DeathAgony"); }, DeathAgony},
    {[](const Battler &, const Battler &killer) { return killer.HasCurse("FSP00014"); },  // Parting Gift
     [](Battler &, Battler &killer) { killer.TakeDamageBecause("MasterName-FSP00014", N::Round(AllOf(killer) * 0.25)); }},
    {[](const Battler &dying, const Battler &killer) { return dying.IsEnemy && killer.HasCurse("FSP00058"); },
     [](Battler &, Battler &killer) { killer.AddCooldownToRandomSkill(Masters::Values.SpreadCurseDeathSlowRate, "FSP00058"); }},
    {[](const Battler &, const Battler &killer) { return killer.HasCurse("FSP00053"); },  // Last Breath Each Time
     [](Battler &, Battler &killer) { killer.SetHP(1); killer.SetHPVisual(); }},
    {[](const Battler &, const Battler &killer) { return killer.HasCurse("FSP00032"); },  // Stone by Stone
     [](Battler &, Battler &killer) { killer.AddFoodParam("Petrify", 1); }},
    {[](const Battler &, const Battler &killer) { return killer.HasCurse("FSP00055"); },  // Cold Farewell
     [](Battler &, Battler &killer) { killer.AddNewParam("Petrify", 25, 10, 0, true, "FSP00055"); }},  // Cold Farewell
    {[](const Battler &, const Battler &killer) { return killer.HasCurse("FSP00071"); },  // Wearing Thin
     [](Battler &, Battler &killer) { killer.AddFoodParam("MaxHPDiv", 1); }},
    {[](const Battler &dying, const Battler &) { return dying.HasP("Grudge"); }, Grudge},
    {[](const Battler &dying, const Battler &) { return dying.HasP("Sticky"); }, Sticky},
    {[](const Battler &dying, const Battler &) { return dying.HasP("Solute"); }, Solute},
    {[](const Battler &, const Battler &killer) { return killer.HasCurse("FSP00028") && N::Dice() < Masters::Values.SpreadCurseKillMeltRate; },
     [](Battler &, Battler &killer) { killer.DoAcidEffect(); }, false},
    {[](const Battler &dying, const Battler &) { return dying.IsBoss && Run::DungeonValue("Stun") > 0; }, Stun},
    {[](const Battler &, const Battler &killer) { return killer.HasP("EFJ00049"); },  // Signed in Blood
     [](Battler &, Battler &killer) { killer.PayBloodContract(); }},
    {[](const Battler &dying, const Battler &) { return dying.HasP("Capture"); },
     [](Battler &dying, Battler &) { dying.PopWord("MasterName-SK000137"); }, false},
    {[](const Battler &dying, const Battler &) {
         const double chance = dying.IsBoss ? Run::DungeonValue("BossAcid") : Run::DungeonValue("EnemyAcid");
         return chance > 0 && N::Dice() < chance;
     },
     [](Battler &, Battler &killer) { killer.DoAcidEffect(); }},
    {[](const Battler &, const Battler &killer) { return killer.HasP("Distortedlove"); }, LeaveStates},
};
// clang-format on

}

void StoredBattlerData::Die(bool byThisBlow)
{
    StoredBattlerData &killer = *Opponent();
    hp = 0;
    SlayerName = killer.ByName;
    for (const Row &row : rows)
        if ((byThisBlow || !row.OnlyByBlow) && row.Applies(*this, killer)) row.Do(*this, killer);
}
