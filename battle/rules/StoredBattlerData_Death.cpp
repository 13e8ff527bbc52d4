#include "GameVariables.h"
#include "Masters.h"
#include "N.h"
#include "Run.h"
#include "StoredBattlerData.h"

// What a death brings upon the killer, in this order; also when the dead one comes back afterwards.

namespace {

using Fighter = StoredBattlerData;

double AllOf(const Fighter &fighter) { return fighter.HP() + fighter.Shield(); }

// Thrown like an ailment.
bool Resists(Fighter &dying, Fighter &killer, int bonus = 0)
{
    const int rate = dying.CalcedAilmentHitrate(nullptr, killer) + bonus;
    const bool resisted = N::Dice() >= rate || killer.BarrierActivate();
    if (resisted) killer.PopWord("WORD_BATTLE_POP_RESIST");
    return resisted;
}

void DeathAgony(Fighter &dying, Fighter &killer)
{
    dying.PopWord("WORD_BATTLE_DEATH_AGONY");
    const int avoid = dying.CalcedAvoidrate(nullptr, killer);
    if (N::Dice() < avoid) killer.PopWord("WORD_BATTLE_POP_MISS");
    else killer.TakeDamageBecause("MasterName-EF000139", N::RatedPer(AllOf(killer), dying.PVal("DeathAgony")));
}

void Grudge(Fighter &dying, Fighter &killer)
{
    killer.PopWord("WORD_BATTLE_GRUDGE");
    if (!Resists(dying, killer)) killer.AddCooldownToRandomSkill(dying.PVal("Grudge"), "Grudge");
}

void Sticky(Fighter &dying, Fighter &killer)
{
    dying.PopWord("WORD_BATTLE_STICKY");
    if (!Resists(dying, killer)) killer.AddNewParam("Slow", dying.PVal("Sticky"), 10, 0, true, "Sticky");
}

void Solute(Fighter &dying, Fighter &killer)
{
    dying.PopWord("WORD_BATTLE_SOLUTE");
    if (!Resists(dying, killer, int(dying.PVal("Solute")) - 100)) killer.DoAcidEffect();
}

void Stun(Fighter &, Fighter &killer)
{
    killer.PopWord("WORD_DUNGEON_HARD");
    for (int count = 0; count < Run::DungeonValue("Stun"); ++count)
        killer.AddCooldownToRandomSkill(Masters::Values.CooldownAddOnNightmare);
}

void LeaveStates(Fighter &dying, Fighter &killer)
{
    killer.TempParamList.append(std::exchange(dying.TempParamList, {}));
}

struct Row {
    bool (*Applies)(const Fighter &dying, const Fighter &killer);
    void (*Do)(Fighter &dying, Fighter &killer);
    bool OnlyByBlow = true;  // not when something else had brought it to 0 before
};

// clang-format off
const Row rows[] = {
    {[](const Fighter &dying, const Fighter &) { return dying.HasP("DeathAgony"); }, DeathAgony},
    {[](const Fighter &, const Fighter &killer) { return killer.HasCurse("FSP00014"); },
     [](Fighter &, Fighter &killer) { killer.TakeDamageBecause("MasterName-FSP00014", N::Round(AllOf(killer) * 0.25)); }},
    {[](const Fighter &dying, const Fighter &killer) { return dying.IsEnemy && killer.HasCurse("FSP00058"); },
     [](Fighter &, Fighter &killer) { killer.AddCooldownToRandomSkill(Masters::Values.SpreadCurseDeathSlowRate, "FSP00058"); }},
    {[](const Fighter &, const Fighter &killer) { return killer.HasCurse("FSP00053"); },
     [](Fighter &, Fighter &killer) { killer.SetHP(1); killer.SetHPVisual(); }},
    {[](const Fighter &, const Fighter &killer) { return killer.HasCurse("FSP00032"); },
     [](Fighter &, Fighter &killer) { killer.AddFoodParam("Petrify", 1); }},
    {[](const Fighter &, const Fighter &killer) { return killer.HasCurse("FSP00055"); },
     [](Fighter &, Fighter &killer) { killer.AddNewParam("Petrify", 25, 10, 0, true, "FSP00055"); }},
    {[](const Fighter &, const Fighter &killer) { return killer.HasCurse("FSP00071"); },
     [](Fighter &, Fighter &killer) { killer.AddFoodParam("MaxHPDiv", 1); }},
    {[](const Fighter &dying, const Fighter &) { return dying.HasP("Grudge"); }, Grudge},
    {[](const Fighter &dying, const Fighter &) { return dying.HasP("Sticky"); }, Sticky},
    {[](const Fighter &dying, const Fighter &) { return dying.HasP("Solute"); }, Solute},
    {[](const Fighter &, const Fighter &killer) { return killer.HasCurse("FSP00028") && N::Dice() < Masters::Values.SpreadCurseKillMeltRate; },
     [](Fighter &, Fighter &killer) { killer.DoAcidEffect(); }, false},
    {[](const Fighter &dying, const Fighter &) { return dying.IsBoss && Run::DungeonValue("Stun") > 0; }, Stun},
    {[](const Fighter &, const Fighter &killer) { return killer.HasP("EFJ00049"); },
     [](Fighter &, Fighter &killer) { killer.PayBloodContract(); }},
    {[](const Fighter &dying, const Fighter &) { return dying.HasP("Capture"); },
     [](Fighter &dying, Fighter &) { dying.PopWord("MasterName-SK000137"); }, false},
    {[](const Fighter &dying, const Fighter &) {
         const double spared = dying.IsBoss ? Run::DungeonValue("BossAcid") : Run::DungeonValue("EnemyAcid");
         return spared > 0 && N::Dice() > spared;
     },
     [](Fighter &, Fighter &killer) { killer.DoAcidEffect(); }},
    {[](const Fighter &, const Fighter &killer) { return killer.HasP("Distortedlove"); }, LeaveStates},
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
