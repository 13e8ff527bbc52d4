#include "FightTest.h"

// The hero's power is 10 in every stat, so a node of 1,000 % comes to 100 with the middle of its variance (the draw
// 10).
class DamageTest : public FightTest {
protected:
    using Node = BattlerSkillNodeLogicData;

    static double Amount(const Fighter &user, const Fighter &target, Node node, bool crit = false, bool damage = true)
    {
        return user->CalcedDamage(node, *target, crit, damage);
    }
    // A blow with a stat draws whether it penetrates, then its variance.
    static double Blow(const Fighter &user, const Fighter &target, bool crit = false,
        const Node &node = {.Relate = "STR", .Power = 1000, .Accuracy = 95})
    {
        Random::Script({99, 10});
        return Amount(user, target, node, crit);
    }
};

TEST_F(DamageTest, WhatAnAmountIsBasedOn)
{
    // clang-format off
    const Answer answers[] = {
        {"absolute", WHEN(return Amount(hero, foe, {.Relate = "AbsConst", .Power = 0})), 0},
        {"constant", WHEN(return Amount(hero, foe, {.Relate = "Const", .Power = 12})), 12},
        {"at least one", WHEN(return Amount(hero, foe, {.Relate = "Const", .Power = 0})), 1},
        {"strength", WHEN(return Blow(hero, foe)), 100},
        {"all stats", WHEN(return Blow(hero, foe, false, {.Relate = "AllSum", .Power = 100})), 40},
        {"the best stat", WHEN(Give(hero, "PIE", 5); return Blow(hero, foe, false, {.Relate = "MaxParam", .Power = 100})), 15},
        {"level 11", WHEN(hero->SetLevel(11); return Amount(hero, foe, {.Relate = "Level", .Power = 10})), 40},
        {"own shield", WHEN(hero->SetShield(30); return Amount(hero, foe, {.Relate = "Shield", .Power = 50})), 15},
        {"own barrier", WHEN(hero->SetBarrier(8); return Amount(hero, foe, {.Relate = "Barrier", .Power = 100})), 8},
        {"the foe's shield", WHEN(foe->SetShield(30); return Amount(hero, foe, {.Relate = "OShield", .Power = 50})), 15},
        {"the foe's barrier", WHEN(foe->SetBarrier(8); return Amount(hero, foe, {.Relate = "OBarrier", .Power = 100})), 8},
        {"own poison", WHEN(Give(hero, "Poison", 8); return Amount(hero, foe, {.Relate = "Poison", .Power = 200})), 16},
        {"the foe's poison", WHEN(Give(foe, "Poison", 8); return Amount(hero, foe, {.Relate = "OppoPoison", .Power = 200})), 16},
        {"hit points left", WHEN(foe->SetHP(40); return Amount(hero, foe, {.Relate = "HPRate", .Power = 50})), 20},
        {"all hit points", WHEN(foe->SetHP(40); return Amount(hero, foe, {.Relate = "MaxHPRate", .Power = 50})), 50},
        {"own hit points left", WHEN(hero->SetHP(40); return Amount(hero, foe, {.Relate = "SelfHPRate", .Power = 50})), 20},
        {"all own hit points", WHEN(hero->SetHP(40); return Amount(hero, foe, {.Relate = "SelfMaxHPRate", .Power = 50})), 25},
        {"own cooldowns", WHEN(Hold(hero, "SK000001", 7); return Amount(hero, foe, {.Relate = "CDSum", .Power = 100})), 7},
        {"the foe's cooldowns", WHEN(Hold(foe, "SK000001", 7); return Amount(hero, foe, {.Relate = "OCDSum", .Power = 100})), 7},
        {"rooms", WHEN(Run::CurrentChara->ProgressSum = 30; return Amount(hero, foe, {.Relate = "Progress", .Power = 50})), 15},
        {"passive states", WHEN(Give(hero, "Vampire"); Give(hero, "Bleed"); return Amount(hero, foe, {.Relate = "PassiveNum", .Power = 300})), 6},
        {"the foe's passive states", WHEN(Give(foe, "Vampire"); return Amount(hero, foe, {.Relate = "OPassiveNum", .Power = 300})), 3},
        {"reflection", WHEN(Give(hero, "Reflect", 9); return Amount(hero, foe, {.Relate = "Reflect", .Power = 100})), 9},
        {"any parameter", WHEN(Give(hero, "Luck", 9); return Amount(hero, foe, {.Relate = "Luck", .Power = 100})), 9},
        {"nothing known", WHEN(return Amount(hero, foe, {.Relate = "NoSuchBasis", .Power = 9})), 9},
    };
    // clang-format on
    Check(answers);
}

TEST_F(DamageTest, WhoStrikesAndWho)
{
    // clang-format off
    const Answer answers[] = {
        {"enpowered", WHEN(Give(hero, "Enpowered", 50); return Blow(hero, foe)), 150},
        {"weakened", WHEN(Give(hero, "Weaken", 30); return Blow(hero, foe)), 70},
        {"with a value on top", WHEN(Give(hero, "EnpoweredValue", 7); return Blow(hero, foe)), 107},
        {"almighty", WHEN(Give(hero, "INT", 10); Give(hero, "Almighty"); return Blow(hero, foe)), 200},
        {"armour at level 1", WHEN(Give(foe, "Armor", 40); return Blow(hero, foe)), 60},
        {"armour that counts for all", WHEN(Give(foe, "Armor", 500); return Blow(hero, foe)), 1},
        {"reduced", WHEN(Give(foe, "DamageReduce", 20); return Blow(hero, foe)), 80},
        {"both", WHEN(Give(foe, "Armor", 50); Give(foe, "DamageReduce", 20); return Blow(hero, foe)), 40},
        {"past armour by the node", WHEN(Give(foe, "Armor", 40); return Blow(hero, foe, false, {.Relate = "STR", .Power = 1000, .Accuracy = 95, .Options = {"IgnoreArmor"}})), 100},
        {"past armour by the mod", WHEN(Give(foe, "Armor", 40); hero->LastMod = "Penetrating"; return Blow(hero, foe)), 100},
        {"armour in crisis", WHEN(Give(foe, "ArmorinCrisis"); foe->SetHP(10); return Blow(hero, foe)), 50},
        {"behind a hard shield", WHEN(Give(foe, "Hardshield"); foe->SetShield(1); return Blow(hero, foe)), 70},
        {"in refuge while unhurt", WHEN(Give(foe, "Refuge", 30); return Blow(hero, foe)), 70},
        {"out of refuge", WHEN(Give(foe, "Refuge", 30); foe->SetHP(99); return Blow(hero, foe)), 100},
        {"second refuge", WHEN(Give(foe, "Refuge2"); return Blow(hero, foe)), 75},
        {"second refuge, one level up", WHEN(Give(foe, "Refuge2", 2); return Blow(hero, foe)), 50},
        {"second refuge, two levels up", WHEN(Give(foe, "Refuge2", 3); return Blow(hero, foe)), 12},       // 12.5
        {"crossing blocks", WHEN(Give(foe, "CrossBlock", 50); Give(foe, "Parry", 40); return Blow(hero, foe)), 80},
        {"a fierce foe", WHEN(Give(foe, "Fierce"); return Blow(hero, foe)), 25},
        {"a peaceful foe", WHEN(Give(foe, "Peaceful"); return Blow(hero, foe)), 50},
        {"a raging foe", WHEN(Give(foe, "Rage"); return Blow(hero, foe)), 200},
        {"a restless foe", WHEN(Give(foe, "Unrest"); return Blow(hero, foe)), 400},
        {"in frenzy", WHEN(Give(hero, "Frenzy"); return Blow(hero, foe)), 200},
        {"at a cost", WHEN(Give(hero, "CostofPower"); return Blow(hero, foe)), 200},
        {"hateful while unhurt", WHEN(Give(hero, "Hatred"); return Blow(hero, foe)), 100},
        {"hateful at half", WHEN(Give(hero, "Hatred"); hero->SetHP(25); return Blow(hero, foe)), 200},
        {"a berserker strikes", WHEN(Give(hero, "Berserker"); return Blow(hero, foe)), 200},
        {"a berserker is struck", WHEN(Give(foe, "Berserker"); return Blow(hero, foe)), 200},
        {"strong but wild", WHEN(Give(hero, "Superstrength"); return Blow(hero, foe, false, {.Relate = "STR", .Power = 1000, .Accuracy = 80})), 150},
        {"a fragile foe", WHEN(Give(foe, "DamageGain", 30); return Blow(hero, foe)), 130},
        {"a murderer", WHEN(Give(hero, "Murderer"); return Blow(hero, foe)), 300},
        {"a murderer and a shield", WHEN(Give(hero, "Murderer"); foe->SetShield(1); return Blow(hero, foe)), 100},
        {"transformed", WHEN(Give(hero, "Transformation"); return Blow(hero, foe)), 200},
        {"a corpse crusher", WHEN(Give(hero, "Corpsecrusher"); foe->SetShield(20); return Blow(hero, foe)), 30},
    };
    // clang-format on
    Check(answers);
}

TEST_F(DamageTest, SkillModsAndRooms)
{
    // clang-format off
    const Answer answers[] = {
        {"bloody", WHEN(hero->LastMod = "Bloody"; return Blow(hero, foe)), 200},
        {"sure and unhurt", WHEN(hero->LastMod = "Sure"; return Blow(hero, foe)), 150},
        {"sure but hurt", WHEN(hero->LastMod = "Sure"; hero->SetHP(49); return Blow(hero, foe)), 100},
        {"light", WHEN(hero->LastMod = "Light"; return Blow(hero, foe)), 75},
        {"full power", WHEN(hero->LastMod = "Full-power"; return Blow(hero, foe)), 600},
        {"outstanding goes by level", WHEN(hero->LastMod = "Outstanding"; return Amount(hero, foe, {.Relate = "STR", .Power = 100})), 20},
        {"demonic", WHEN(hero->LastMod = "Demon"; return Blow(hero, foe)), 666},
        {"demonic, but no damage", WHEN(hero->LastMod = "Demon"; return Amount(hero, hero, {.Relate = "Level", .Power = 5}, false, false)), 5},
        {"venomous", WHEN(hero->LastMod = "Venom"; foe->SetShield(20); return Blow(hero, foe)), 12},
        {"a critical hit", WHEN(return Blow(hero, foe, true)), 200},
        {"with an eye for it", WHEN(Give(hero, "Sniping", 50); return Blow(hero, foe, true)), 250},
        {"in the cold", WHEN(SetRoom("RoomCold"); return Blow(hero, foe, true)), 600},
        {"three times critical", WHEN(return Blow(hero, foe, true, {.Relate = "STR", .Power = 1000, .Accuracy = 95, .Options = {"Critx3"}})), 600},
        {"a constant knows no critical hit", WHEN(return Amount(hero, foe, {.Relate = "Const", .Power = 100}, true)), 100},
        {"the limit", WHEN(return Amount(hero, foe, {.Relate = "Const", .Power = 1e6})), 9999},
        {"the limit of a critical hit", WHEN(return Amount(hero, foe, {.Relate = "Const", .Power = 1e8}, true)), 9999999},
        {"enemies know none", WHEN(return Amount(foe, hero, {.Relate = "Const", .Power = 1e6})), 1000000},
        {"the limit broken", WHEN(Give(hero, "LimitBreak"); return Amount(hero, foe, {.Relate = "Const", .Power = 1e6})), 99999},
    };
    // clang-format on
    Check(answers);
}

TEST_F(DamageTest, FurtherBlows)
{
    // clang-format off
    const Answer answers[] = {
        {"pursuit", WHEN(Give(hero, "Pursuit", 10); Give(hero, "PursuitRate", 50); return hero->GetPursuitDamage()), 15},
        {"pursuit cursed", WHEN(Give(hero, "Pursuit", 10); Curse("FSP00069"); return hero->GetPursuitDamage()), 0},
        {"reflection", WHEN(Give(hero, "Reflect", 10); Give(hero, "ReflectRate", 50); return hero->GetReflectDamage()), 15},
        {"reflection among vines", WHEN(Give(hero, "Reflect", 10); SetRoom("RoomVine"); return hero->GetReflectDamage()), 20},
        {"reflection in a dojo", WHEN(Give(hero, "Reflect", 10); SetRoom("RoomDojo"); return hero->GetReflectDamage()), 0},
    };
    // clang-format on
    Check(answers);
}

TEST_F(DamageTest, DeadlyBlows)
{
    const auto deadly = [](const Fighter &hero, const Fighter &foe, const Node &node = {},
                            bool crit = false) -> double { return hero->IsDeadlyBlow(node, *foe, crit); };
    static const auto Deadly = deadly;
    // clang-format off
    const Answer answers[] = {
        {"plain", WHEN(return Deadly(hero, foe)), 0},
        {"by option", WHEN(return Deadly(hero, foe, {.Options = {"Deadly"}})), 1},
        {"finishing 19 of 100", WHEN(Give(hero, "Finishblow"); foe->SetHP(19); return Deadly(hero, foe)), 1},
        {"not yet 20 of 100", WHEN(Give(hero, "Finishblow"); foe->SetHP(20); return Deadly(hero, foe)), 0},
        {"by chance", WHEN(Give(hero, "Deadly", 10); Random::Script({9}); return Deadly(hero, foe)), 1},
        {"by no chance", WHEN(Give(hero, "Deadly", 10); Random::Script({10}); return Deadly(hero, foe)), 0},
        {"among corpses", WHEN(Give(hero, "Deadly", 10); SetRoom("RoomCorpses"); Random::Script({29}); return Deadly(hero, foe)), 1},
        {"sudden death", WHEN(Curse("FSP00040"); Random::Script({4}); return Deadly(foe, hero)), 1},
    };
    // clang-format on
    Check(answers);
}
