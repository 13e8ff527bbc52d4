/*
 * Checks that seeded draws are well spread and repeatable, and that scripted answers come in
 * order.
 */
#include "Random.h"
#include <gtest/gtest.h>
#include <set>

TEST(SeededRandom, NeighbouringSeedsStartFarApart)
{
    std::set<int> first;
    int rising = 0;
    for (quint32 seed = 0, before = 0; seed < 1000; ++seed) {
        const int draw = SeededRandom(seed).Next(0, 1'000'000);
        first.insert(draw);
        rising += draw > int(before);
        before = draw;
    }
    EXPECT_GT(first.size(), 990u);
    // Independent draws exceed the one before about half the time. First draws that grew with the
    // seed would push this towards 1000.
    EXPECT_NEAR(rising, 500, 60);
}

TEST(SeededRandom, SameDrawsOnEveryMachine)
{
    SeededRandom random(20261226);
    EXPECT_EQ(random.Next(0, 100), 11);
    EXPECT_EQ(random.Next(0, 100), 84);
    EXPECT_EQ(SeededRandom(5).Next(7, 7), 7);
    EXPECT_EQ(SeededRandom(5).Next(9, 2), 9);
}

TEST(Random, ScriptAnswersInOrderInsideTheLimits)
{
    Random::Script({99, 3, 250});
    EXPECT_EQ(Random::Next(0, 100), 99);
    EXPECT_EQ(Random::Next(0, 100), 3);
    // The scripted 250 is held to 99, as the upper limit is exclusive.
    EXPECT_EQ(Random::Next(0, 100), 99);
    EXPECT_EQ(Random::ScriptedLeft(), 0);
    Random::Reset();
}
