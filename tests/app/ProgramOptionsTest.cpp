/*
 * Checks that ProgramOptions::Parse turns arguments into fields and throws std::invalid_argument
 * for what it can't accept.
 */
#include "ProgramOptions.h"
#include <gtest/gtest.h>
#include <stdexcept>

TEST(ProgramOptions, TakesWhatTheUsageNames)
{
    const ProgramOptions options = ProgramOptions::Parse(
        {"--headless", "--seed", "42", "--until", "town", "--screenshot", "town.png", "--auto-test"});
    EXPECT_TRUE(options.Headless && options.AutoTest);
    EXPECT_EQ(options.Seed, 42u);
    EXPECT_EQ(options.Until, "town");
    EXPECT_EQ(options.Screenshot, "town.png");
}

TEST(ProgramOptions, RefusesWhatItDoesNotKnow)
{
    // Besides unknown words and seeds that aren't natural numbers, a missing value is refused:
    // "--scene" must not take "--headless" as its own.
    for (const QStringList &wrong : {QStringList{"--fullscreen"}, {"town"}, {"--seed", "-1"}, {"--seed", "six"},
             {"--until"}, {"--scene", "--headless"}})
        EXPECT_THROW(ProgramOptions::Parse(wrong), std::invalid_argument) << qPrintable(wrong.join(' '));
}
