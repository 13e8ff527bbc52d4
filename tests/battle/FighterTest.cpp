#include "FightTest.h"

class FighterTest : public FightTest {};

TEST_F(FighterTest, LevelsAndWhatGrowsWithThem)
{
    // clang-format off
    const Answer answers[] = {
        {"to finish level 1", WHEN(return hero->NeedExpForLevel(1)), 50},
        {"to finish level 10", WHEN(return hero->NeedExpForLevel(10)), 7924},
        {"a new fighter", WHEN(return hero->NeedExpRate()), 0},
        {"from level 1 to 10", WHEN(return hero->LevelRatedValue(50, 10, 1)), 180},          // 180.5
        {"at level 10", WHEN(return hero->LevelRatedValue(25, 10)), 90},                     // 90.25
    };
    // clang-format on
    Check(answers);
}

TEST_F(FighterTest, WhatThePlayerSees)
{
    EXPECT_TRUE(foe->CanSeeName());
    SetRoom("RoomDark");
    EXPECT_FALSE(foe->CanSeeName());
    EXPECT_TRUE(hero->CanSeeName());
    Give(hero, "Observation");
    EXPECT_TRUE(foe->CanSeeName());
    EXPECT_TRUE(foe->CanSeeHPLabel());

    hero->SetHP(30);
    hero->SetBarrier(3);
    EXPECT_EQ(hero->VisualHP().toStdString(), "30/50<color=#0F0>***</color>");
    hero->SetShield(12);
    hero->SetBarrier(7);
    EXPECT_EQ(hero->VisualHP().toStdString(), "30<color=#FF0>+12</color><color=#0F0>*7</color>");
}
