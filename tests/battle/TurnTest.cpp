/*
 * Pins down what one passing battle turn does to a fighter: cooldowns, timed states, healing, harm
 * from rooms, poison and flight. Most cases are rows that prepare hero or foe and then compare
 * either the text of what changed or a single number. The numbers in braces at the end of a row
 * are scripted draws, so that chance plays no part. The hero starts with 50 HP, and the expected
 * values count from there.
 */
#include "FightTest.h"
#include "masterdata/SmallTables.h"

class TurnTest : public FightTest {};

TEST_F(TurnTest, WhatATurnBrings)
{
    // clang-format off
    const Change changes[] = {
        {"to a skill", AFTER(Hold(hero, "SK000002", 3)), "hero SK000002=cd2 lv0"},
        {"in a silent room, with a skill ready", AFTER(SetRoom("RoomSilent"); Hold(hero, "SK000001"); Hold(hero, "SK000002", 3)), ""},
        {"in a silent room, with none ready", AFTER(SetRoom("RoomSilent"); Hold(hero, "SK000002", 3)), "hero SK000002=cd0 lv0"},
        {"in a silent room, on a rope", AFTER(SetRoom("RoomSilent"); Give(hero, "OneRope"); Hold(hero, "SK000002", 3)), "hero SK000002=cd99 lv0"},
        {"hastily", AFTER(Give(hero, "Haste"); Hold(hero, "SK000002", 3)), "hero SK000002=cd1 lv0", {24, 0}},
        {"in adversity", AFTER(Give(hero, "Adversity"); hero->SetHP(25); Hold(hero, "SK000002", 3)), "hero SK000002=cd1 lv0", {99, 0}},
        {"when all skills rest", AFTER(Give(hero, "Tonko"); Hold(hero, "SK000002", 5)), "hero SK000002=cd2 lv0"},
        {"focussed", AFTER(Give(hero, "ElementFocus"); hero->SetBarrier(3); Hold(hero, "SK000002", 5)), "hero SK000002=cd2 lv0, hero barrier=1"},

        {"to a state", AFTER(GiveFor(hero, "Enpowered", 5, 3)), "hero Enpowered=5x2"},
        {"to its last turn", AFTER(GiveFor(hero, "Enpowered", 5, 1)), "hero -Enpowered"},
        {"to the tough", AFTER(Give(hero, "Toughness", 3); GiveFor(hero, "Bleed", 5, 5)), "hero Bleed=5x1"},
        {"in a breeze", AFTER(SetRoom("RoomBreeze"); GiveFor(hero, "Bleed", 5, 5); GiveFor(hero, "Enpowered", 5, 5)), "hero Bleed=5x3, hero Enpowered=5x4"},
        {"to delayed damage", AFTER(GiveFor(hero, "DelayDamage", 15, 1)), "hero HP=35, hero -DelayDamage", {99}},
        {"among vines", AFTER(SetRoom("RoomVine"); GiveFor(hero, "DelayDamage", 15, 1)), "hero HP=20, hero -DelayDamage", {99}},

        {"healing", AFTER(Give(hero, "Autoheal", 5); Give(hero, "AutohealPer", 10); hero->SetHP(10)), "hero HP=20"},
        {"a shield again", AFTER(Give(hero, "Shield", 40); Give(hero, "ShieldRegen", 25)), "hero shield=10"},
        {"a linked life", AFTER(Give(hero, "Lifelink", 5); foe->SetHP(50)), "foe HP=55, hero HP=45", {99}},
        {"in a burning room", AFTER(SetRoom("RoomBurn")), "hero HP=48", {99}},                             // 2.5
        {"under falling stones", AFTER(SetRoom("RoomFall")), "hero HP=38", {24, 99}},                       // 12.5
        {"at dusk", AFTER(Give(foe, "Dusk"); hero->SetHP(40)), "hero HP=38", {99}},
        {"under a spell", AFTER(SetRoom("RoomSpell"); hero->SetBarrier(2)), "hero Petrify*=5, hero barrier=1"},
        {"in a blessed room", AFTER(SetRoom("RoomBless"); hero->SetHP(10)), "hero HP=12"},
    };
    // clang-format on
    CheckChanges(changes, AFTER(hero->PastBattlerTurn()));
}

// The turn only collects poison in DamageOverTime, and AfterUseSkill deals it later: 7 collected
// turn 50 HP into 43, or heal the impure from 10 to 17. Adaptability leaves the 7 uncollected.
TEST_F(TurnTest, PoisonWaitsForTheEndOfTheAction)
{
    // clang-format off
    const Answer answers[] = {
        {"plain", WHEN(Give(hero, "Poison", 7); hero->PastBattlerTurn(); return hero->DamageOverTime), 7},
        {"of a master", WHEN(Give(hero, "Poison", 7); Give(foe, "PoisonMasters"); hero->PastBattlerTurn(); return hero->DamageOverTime), 14},
        {"on thorns", WHEN(Give(hero, "Roadofthorns"); hero->PastBattlerTurn(); return hero->DamageOverTime), 5},
        {"under a curse", WHEN(Curse("Poison", 2); hero->PastBattlerTurn(); return hero->DamageOverTime), 5},
        {"in a dojo", WHEN(Give(hero, "Poison", 7); SetRoom("RoomDojo"); hero->PastBattlerTurn(); return hero->DamageOverTime), 0},
        {"dealt afterwards", WHEN(hero->DamageOverTime = 7; Random::Script({99}); hero->AfterUseSkill({}); return hero->HP()), 43},
        {"kept by the adaptable", WHEN(hero->DamageOverTime = 7; Give(hero, "Adaptability"); hero->AfterUseSkill({}); return hero->DamageOverTime), 7},
        {"good for the impure", WHEN(hero->DamageOverTime = 7; Give(hero, "Impurity"); hero->SetHP(10); hero->AfterUseSkill({}); return hero->HP()), 17},
    };
    // clang-format on
    Check(answers);
}

// On the way through the dungeon nobody is poisoned or healed, but time passes.
TEST_F(TurnTest, WithoutAnOpponent)
{
    // Poison and healing are both given below, so that either would show in HP or DamageOverTime
    // if the missing opponent did not hold it back.
    Run::CurrentChara->CurrentEnemyBattler.reset();
    Give(hero, "Poison", 7);
    Give(hero, "Autoheal", 5);
    GiveFor(hero, "Enpowered", 5, 3);
    hero->SetHP(10);
    hero->PastBattlerTurn();
    EXPECT_EQ(hero->HP(), 10);
    EXPECT_EQ(hero->DamageOverTime, 0);
    // Going from 3 turns to 2 proves that the turn was counted and not skipped altogether.
    EXPECT_EQ(hero->TempParamList.first()->LastTurn, 2);
}

// The limit of five does not bind the doubling by Chasing: 9 is cut to 5, yet a chased 3 becomes
// 6.
TEST_F(TurnTest, TheWayOut)
{
    // clang-format off
    const Answer answers[] = {
        {"plain", WHEN(return hero->NeedTurnForRunaway(3)), 3},
        {"at most five", WHEN(return hero->NeedTurnForRunaway(9)), 5},
        {"on light feet", WHEN(Give(hero, "Escapefoot"); return hero->NeedTurnForRunaway(3)), 1},
        {"chased", WHEN(Give(foe, "Chasing"); return hero->NeedTurnForRunaway(3)), 6},
    };
    // clang-format on
    Check(answers);
    SetUp();
    // While Runaway lasts the hero has no usable skill; the turn that uses up its last count makes
    // the escape succeed.
    GiveFor(hero, "Runaway", 1, 1);
    EXPECT_FALSE(hero->HasUsableSkill());
    hero->PastBattlerTurn();
    EXPECT_TRUE(hero->SuccessRunaway());
}

// Two skills each carry 15 damage that falls due in the same turn. The first wound takes all
// skills away, so the second must not strike: 50 - 15 leaves 35, where both would leave 20.
TEST_F(TurnTest, ASkillThatIsLostMeanwhileDoesNoMoreHarm)
{
    Masters::Clear();  // rows remember their nodes
    SetUp();
    struct Tables : SmallTables {
        using SmallTables::Add;
    };
    // The first string names the columns and the next one is a row in that order. Together the two
    // tables form a chain: a TakeDamage effect points to SK000001, whose node is of type
    // LostAllSkill.
    Tables::Add("sknode", {"ID;ParentID;ParamKey;Order;Type;Accuracy", "N1;SK000001;Default;1;LostAllSkill;100"});
    Tables::Add("efact", {"ID;Order;Type;ParentID;SkillID", "A;1;TakeDamage;EF000031;SK000001"});
    Give(hero, "Vampire");  // now every wound costs all skills
    for (const char *id : {"SK000002", "SK000003"}) Hold(hero, id)->AddSkillState("SkillDelayDmg", 15, 1);
    hero->PastBattlerTurn();
    EXPECT_TRUE(hero->Skills.isEmpty());
    EXPECT_EQ(hero->HP(), 35);
}
