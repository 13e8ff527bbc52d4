/*
 * Checks the number helpers against fixed expected values, from rounding, percentages and limits
 * to coloured text, seeds and parsing. The cases sit where neighbouring results part: at halves,
 * at the edge of float precision, at the ends of the integer types and at text that is no number.
 * The scripted draws go through state shared in Random, so the script is reset after them.
 */
#include "N.h"
#include "NumberEx.h"
#include "Random.h"
#include "TextFormat.h"
#include <cmath>
#include <gtest/gtest.h>

TEST(NumberHelper, RoundsInSinglePrecisionHalvesToEven)
{
    // The value is narrowed to float before it is rounded. 50 * 1.15 lies just under 57.5 as a
    // double but is 57.5 as a float, and that half goes to the even 58. 16777217 has no float of
    // its own and becomes 16777216. Values beyond int end at its nearest limit, and NaN gives 0.
    const struct {
        double Value;
        int Whole;
    } cases[] = {
        {0.5, 0},
        {1.5, 2},
        {2.5, 2},
        {3.5, 4},
        {-0.5, 0},
        {-1.5, -2},
        {-2.5, -2},
        {0.49, 0},
        {50 * 1.15, 58},
        {15 * 0.8999999761581421, 14},
        {8388609, 8388609},
        {16777217, 16777216},
        {1e300, 2147483647},
        {-1e300, -2147483647 - 1},
        {NAN, 0},
        {4e9, 2147483647},
    };
    for (const auto &[value, whole] : cases) EXPECT_EQ(N::Int(value), whole) << value;
    EXPECT_EQ(N::Floor(-0.1), -1);
    // The float nearest to 0.99999999 is 1, so the floor is 1 and not 0.
    EXPECT_EQ(N::Floor(0.99999999), 1);
}

TEST(NumberHelper, Percentages)
{
    EXPECT_EQ(N::GainedPer(200, 50), 300);
    EXPECT_EQ(N::GainedPer(5.0, 10.0), 6);  // 5.5
    EXPECT_EQ(N::ReducedPer(200, 150), 0);
    // The third argument is the least percentage that stays: 100 - 150 falls below 10, so 10
    // percent of 200 is left.
    EXPECT_EQ(N::ReducedPer(200, 150, 10), 20);
    EXPECT_EQ(N::ReducedPer(200.0, -50.0), 300);
    EXPECT_EQ(N::RatedPer(50, 115), 58);  // 57.5
    EXPECT_EQ(N::GainedPer(2147483647, 2147483647), 2147483647);
}

TEST(NumberHelper, Limits)
{
    constexpr qint64 Most = std::numeric_limits<qint64>::max();
    EXPECT_EQ(N::SafetyGainInt(5, 3, 100), 8);
    EXPECT_EQ(N::SafetyGainInt(5, -8, 100), 0);
    // A change of 0 leaves a negative amount alone, whereas 5 - 8 above stops at 0.
    EXPECT_EQ(N::SafetyGainInt(-5, 0, 100), -5);
    EXPECT_EQ(N::SafetyGainInt(Most, 1, 100), 100);
    // The bounds come first and the value last: 3 lies below 5 and is raised to it.
    EXPECT_EQ(N::Range(5, 9, 3), 5);
    EXPECT_EQ(N::Range(0.0, 9.5, 3.0), 3.0);
    EXPECT_TRUE(N::InRange(1, 1, 1));
}

TEST(NumberHelper, ColouredNumbers)
{
    EXPECT_EQ(N::PMBody(5, 3), "<color=#0F0>5</color>");
    EXPECT_EQ(N::PMBody(3, 5), "<color=#F00>3</color>");
    // Both numbers count as 4 here, so neither colour is added.
    EXPECT_EQ(N::PMBody(4.9, 4.1), "4");
    EXPECT_EQ(N::PMBody(1500, 1500, "N0"), "1,500");
    EXPECT_EQ(N::PlusMinus(3), "+3");
    EXPECT_EQ(N::PlusMinus(0), "0");
    EXPECT_EQ(N::PlusMinus(-3), "-3");
}

TEST(NumberHelper, SeedsAndDraws)
{
    EXPECT_EQ(N::SeedByString(""), 0);
    EXPECT_EQ(N::SeedByString("a"), 0);
    // Character codes are weighted by their index, 97 * 0 + 98 * 1, which is why a single letter
    // gives 0.
    EXPECT_EQ(N::SeedByString("ab"), 98);
    // The sum exceeds 32 bits and must wrap around like an unsigned number before it is read as
    // int.
    EXPECT_EQ(N::SeedByString(QString(QChar(0xFFFF)).repeated(1000)), int(quint32(999LL * 1000 / 2 * 0xFFFF)));
    EXPECT_EQ(N::SeedByString("ab", 0, 1000), N::SeedRand(98, 0, 1000));
    EXPECT_EQ(N::RandomSeedByString("ab", -98).Next(0, 1000), N::SeedRand(0, 0, 1000));
    Random::Script({3, 4});
    EXPECT_EQ(N::TwoDice(1, 7, 10, 0, 15), 15);
    EXPECT_EQ(Random::ScriptedLeft(), 0);
    Random::Reset();
}

TEST(NumberEx, ParsesWithoutRaising)
{
    const struct {
        const char *Text;
        int Whole;
    } cases[] = {
        {"3.9", 3},
        {"-3.9", -3},
        {"1,234", 1234},
        {"  -12  ", -12},
        {"9999999999", 2147483647},
        {"-9999999999", -2147483647 - 1},
        {"abc", 0},
        {"1e3", 0},
        {"", 0},
    };
    for (const auto &[text, whole] : cases) EXPECT_EQ(NumberEx::SafeIntParse(text), whole) << text;
    EXPECT_EQ(NumberEx::SafeFloatParse(QString("9").repeated(60)), std::numeric_limits<float>::max());
    EXPECT_EQ(NumberEx::SafeLongParse("9,223,372,036,854,775,807"), 9223372036854775807LL);
    EXPECT_EQ(NumberEx::SafeLongParse(" 12.0- "), -12);
    for (const char *text : {"", "1.5", "9223372036854775808", "x"})
        EXPECT_THROW(NumberEx::SafeLongParse(text), FormatError) << text;
    int value = 5;
    // Unlike SafeIntParse, which stops at the limit, this one refuses a number too large for int
    // and overwrites the old 5 with 0.
    EXPECT_FALSE(NumberEx::TrySafeIntParse("3000000000", value));
    EXPECT_EQ(value, 0);
    EXPECT_TRUE(NumberEx::TrySafeIntParse("-7", value));
    EXPECT_EQ(value, -7);
}
