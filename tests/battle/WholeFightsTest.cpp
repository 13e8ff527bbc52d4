/*
 * Plays random fights of up to 60 turns from numbered seeds, and demands that none reports a fault
 * and that a seed leads to the same record each time, even when the fight is saved and loaded on
 * the way.
 */
#include "RandomFight.h"
#include "GameContent.h"
#include <gtest/gtest.h>

class WholeFightsTest : public testing::Test {
protected:
    void SetUp() override { GameContent::Load(); }
    void TearDown() override { Random::Reset(); }

    static constexpr int turns = 60;
    // FIGHTS=5000 plays more of them.
    static int Count(int usual)
    {
        // An unset or unreadable variable reads as 0, which falls back to the usual number.
        return qEnvironmentVariableIntValue("FIGHTS") ? qEnvironmentVariableIntValue("FIGHTS") : usual;
    }
};

TEST_F(WholeFightsTest, RunWithoutFault)
{
    int over = 0;
    for (int seed = 1; seed <= Count(300); ++seed) {
        RandomFight fight(seed);
        fight.Play(turns);
        ASSERT_EQ(fight.Fault.toStdString(), "") << "seed " << seed << ", turn " << fight.Turns;
        over += fight.IsOver();
    }
    EXPECT_GT(over, Count(300) / 2) << "most fights come to an end";
}

TEST_F(WholeFightsTest, AreTheSameFromTheSameSeed)
{
    const auto play = [](int seed, int saveAt) {
        RandomFight fight(seed);
        fight.Play(saveAt);
        if (saveAt) fight.SaveAndLoad();
        fight.Play(turns - saveAt);
        EXPECT_EQ(fight.Fault.toStdString(), "") << "seed " << seed;
        return RandomFight::Record().toStdString();
    };
    for (int seed = 1; seed <= Count(60); ++seed) {
        const std::string once = play(seed, 0);
        ASSERT_EQ(play(seed, 0), once) << "seed " << seed;
        // The save comes after 1 to 9 turns, and the rest follows: seed 10 saves after 2 and plays
        // 58 more.
        ASSERT_EQ(play(seed, 1 + seed % 9), once) << "saved and loaded on the way, seed " << seed;
    }
}
