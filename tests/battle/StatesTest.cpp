#include "FightTest.h"

// A state that may land draws once on the way.
class StatesTest : public FightTest {};

TEST_F(StatesTest, AnAilmentOfTenForFourTurns)
{
    // clang-format off
    const Change changes[] = {
        {"plain", AFTER(), "hero Bleed=10x4", {99}},
        {"added to one with the same turns left", AFTER(GiveFor(hero, "Bleed", 5, 4)), "hero Bleed=15x4", {99}},
        {"beside one with others", AFTER(GiveFor(hero, "Bleed", 5, 3)), "hero Bleed=5x3+10x4", {99}},
        {"under a curse", AFTER(Curse("FSP00033"); Curse("FSP00034")), "hero Bleed=20x8", {99}},
        {"in a bend", AFTER(SetRoom("RoomBend")), "hero Bleed=20x4", {99}},
        {"standing immovable", AFTER(Give(hero, "Standingimmovable")), "hero Bleed=5x4", {99}},
        {"a foe of pain", AFTER(Give(foe, "PainPleasure")), "hero Bleed=10x8", {99}},
        {"expanded by both", AFTER(Give(hero, "Expand", 3); Give(foe, "Expand", 3)), "hero Bleed=10x10", {99}},
        {"shortened by both", AFTER(Give(hero, "Shortening", 3); Give(foe, "Shortening", 3)), "hero Bleed=10x1", {99}},
        {"to a sad tune", AFTER(Give(hero, "SadTune")), "hero Bleed=10x3", {99}},
        {"into blood armour", AFTER(Give(hero, "BloodArmor")), "hero HP=45", {99, 99}},
        {"drained to the foe", AFTER(Give(foe, "PowerDrain")), "foe Bleed=10x4", {99}},
        {"infectious", AFTER(Give(hero, "Infection")), "foe Bleed=10x4, hero Bleed=10x4", {99, 99}},
        {"among brass", AFTER(SetRoom("RoomBrazen")), "foe Bleed=10x4, hero Bleed=20x4", {99, 99, 99}},   // and back once
        {"into a shield", AFTER(Give(hero, "Shieldconversion")), "hero Bleed=10x4, hero shield=10", {99}},
        {"while it reigns", AFTER(Give(hero, "Reign")), "hero Bleed=10x4, hero Experience=25x10", {99, 99}},

        {"sealed", AFTER(Give(foe, "Sealed")), ""},
        {"immobile", AFTER(Give(hero, "Immobility")), ""},
        {"an automaton", AFTER(Give(hero, "Automata")), ""},
        {"fluctuating", AFTER(Give(hero, "Fluctuation")), "", {49}},
        {"not fluctuating", AFTER(Give(hero, "Fluctuation")), "hero Bleed=10x4", {50}},
        {"invincible", AFTER(Give(hero, "Invincible")), "", {99}},
        {"steel will when hurt", AFTER(Give(hero, "Steelwill"); hero->SetHP(10)), "", {99}},
        {"in the zone", AFTER(SetRoom("RoomZone")), "", {99}},
        {"forced all the same", AFTER(Give(foe, "Sealed"); SetRoom("RoomVortex")), "hero Bleed=10x4"},
        {"forced by virtue", AFTER(Give(hero, "Invincible"); Give(foe, "Virtue")), "hero Bleed=10x4"},
    };
    // clang-format on
    CheckChanges(changes, AFTER(hero->AddNewParam("Bleed", 10, 4)));
}

TEST_F(StatesTest, AnswersTellWhatWasAttempted)
{
    Random::Script({99, 99});
    EXPECT_TRUE(hero->AddNewParam("Bleed", 5, 3, 0, true, "Bite"));
    EXPECT_FALSE(hero->AddNewParam("Bleed", 5, 3, 0, true, "Bite"));
    EXPECT_FALSE(hero->AddNewParam("Bleed", 0, 3));
    hero->SetStackedActionCleared();
    EXPECT_TRUE(hero->AddNewParam("Bleed", 5, 3, 0, true, "Bite"));
    Give(hero, "Immobility");
    EXPECT_TRUE(hero->AddNewParam("Enpowered", 5, 3)) << "a refused state still has its sound";
}

TEST_F(StatesTest, CuresAndThefts)
{
    GiveFor(hero, "Bleed", 5, 3);
    GiveFor(hero, "Enpowered", 5, 3);
    GiveFor(hero, "Blind", 5, 3);
    hero->CureRandomAilment();
    EXPECT_EQ(Now()["hero Bleed"], "");
    EXPECT_EQ(Now()["hero Blind"], "5x3");
    foe->StealAllStates(true, false);
    EXPECT_EQ(Now()["foe Enpowered"], "5x3");
    EXPECT_EQ(Now()["hero Blind"], "5x3");
    Give(hero, "Curebarrier");
    hero->CureAllAilment();
    EXPECT_TRUE(hero->TempParamList.isEmpty());
    EXPECT_EQ(hero->Barrier(), 1);
}

// 3 turns, 5 more at once: shown as 6, and over after 6.
TEST_F(StatesTest, NoStateOutlivesTwiceItsTurns)
{
    GiveFor(hero, "Enpowered", 5, 3);
    StoredStateData &state = *hero->TempParamList.first();
    state.ExpandLastTurnForGood(5);
    EXPECT_EQ(state.CurrentLastTurn(), 6);
    EXPECT_TRUE(state.IsLimitedLastTurn());
    state.PastTurn(5);
    EXPECT_FALSE(state.IsFinishingThisTurn());
    state.PastTurn(1);
    EXPECT_TRUE(state.IsFinishingThisTurn());
}

TEST_F(StatesTest, OneWhoseEffectIsGoneCountsForNothing)
{
    Give(hero, "Vampire", 5);
    hero->FoodParamList.first()->EffectID = "of older tables";
    EXPECT_TRUE(hero->AddFoodParam("Vampire", 3));
    hero->SetCurrentParamList();
    EXPECT_EQ(hero->PVal("Vampire"), 3);
}
