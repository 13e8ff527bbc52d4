/*
 * Checks how numbers become text, how placeholders are filled, how text is shortened and how
 * numbers are read back. Most cases are tables of input and expected result, so a new rule usually
 * needs just another row.
 */
#include "TextFormat.h"
#include <gtest/gtest.h>
#include <limits>

// Without a format 15 digits count, so 0.1 + 0.2 gives 0.3. Halves go away from zero, 2.5 to 3 and
// -2.5 to -3, and a result of zero carries no minus.
TEST(TextFormat, Numbers)
{
    // clang-format off
    const struct { double Value; const char *Format; const char *Text; } cases[] = {
        {35, "", "35"}, {-0.0, "", "0"}, {0.5, "", "0.5"}, {-2.25, "", "-2.25"}, {0.1 + 0.2, "", "0.3"},
        {1234567890123456789.0, "", "1234567890123460000"}, {0.00001, "", "0.00001"}, {999999999999999.9, "", "1000000000000000"},
        {0.1234, "0.00%", "12.34%"}, {1, "0.00%", "100.00%"}, {0.07, "0%", "7%"}, {2.675, "0.00", "2.68"}, {1.5, "0.0000", "1.5000"},
        {5, "00", "05"}, {105, "00", "105"}, {1234567, "#,##0", "1,234,567"}, {12, "#,##0", "12"}, {0, "#", ""}, {1.5, "0.##", "1.5"},
        {1234567.5, "N0", "1,234,568"}, {2.5, "N0", "3"}, {-2.5, "N0", "-3"}, {999.999, "N2", "1,000.00"}, {-0.2, "N0", "0"},
        {0.05, "N0", "0"}, {3.14159, "F2", "3.14"}, {7, "D3", "007"}, {10, "x2", "0a"}, {255, "X", "FF"}, {5, "+0", "+5"},
    };
    // clang-format on
    for (const auto &[value, format, text] : cases)
        EXPECT_EQ(TextFormat::Number(value, format).toStdString(), text) << value << " " << format;
}

TEST(TextFormat, FillsPlaceholders)
{
    const QStringList arguments{"a", "1234", "c"};
    // A positive width pads on the left, a negative one on the right. A number format reads the
    // argument as a number: "1234" becomes "1,234", while "a" stays as it is.
    const struct {
        const char *Format;
        const char *Text;
    } cases[] = {
        {"{0}-{2}-{0}", "a-c-a"},
        {"{1:N0} {{0}}", "1,234 {0}"},
        {"[{0,3}][{0,-3}]", "[  a][a  ]"},
        {"{1,7:0.0}", " 1234.0"},
        {"{0:N0}", "a"},
        {"", ""},
    };
    for (const auto &[format, text] : cases) EXPECT_EQ(TextFormat::Fill(format, arguments).toStdString(), text);
    // With three arguments the last index is 2, so "{3}" is already one too far.
    for (const char *broken : {"{3}", "{", "a}", "{x}", "{0,y}", "{-1}", "{}"})
        EXPECT_THROW(TextFormat::Fill(broken, arguments), FormatError) << broken;
    EXPECT_EQ(TextFormat::Fill("{0} {1} {2}", TextFormat::Texts("x", 2.5, 7)), "x 2.5 7");
}

TEST(TextFormat, ShortensBetweenLetters)
{
    // But for "a", each is one visible letter of several UTF-16 units. The emoji of two units
    // shows the rule: a limit of 4 keeps both, a limit of 3 keeps one, not one and a half.
    for (const char *text : {"a", "😀", "𠮷", "👨‍👩‍👧", "🇯🇵", "❤️", "か\u3099"}) {
        const QString letter(text);
        EXPECT_EQ(TextFormat::Shortened(letter + letter + 'b', 2 * letter.size()), letter + letter);
        EXPECT_EQ(TextFormat::Shortened(letter + letter + 'b', 2 * letter.size() - 1), letter);
    }
}

TEST(TextFormat, ReadsNumbers)
{
    // clang-format off
    const struct { const char *Text; bool IsNumber; double Value; } cases[] = {
        {"  -12  ", true, -12}, {"12-", true, -12}, {"+3.5", true, 3.5}, {"1,234.5", true, 1234.5}, {"12,13", true, 1213}, {".5", true, 0.5}, {"5.", true, 5},
        {"", false, 0}, {" ", false, 0}, {"abc", false, 0}, {"1e3", false, 0}, {"0x10", false, 0}, {"1.2.3", false, 0}, {",1", false, 0}, {"- 1", false, 0},
        {"--1", false, 0}, {"nan", false, 0}, {"inf", false, 0}, {"12a", false, 0}, {".", false, 0}, {"１", false, 0},
    };
    // clang-format on
    for (const auto &[text, isNumber, expected] : cases) {
        // Starting at 99 proves that a refused text sets the value to 0 instead of leaving it
        // alone.
        double value = 99;
        EXPECT_EQ(TextFormat::ParseNumber(text, value), isNumber) << text;
        EXPECT_EQ(value, expected) << text;
    }
    double value;
    // Exponents are read only when the last argument allows them; the table above refuses "1e3".
    // One too large for a double is refused, not read as infinity.
    EXPECT_TRUE(TextFormat::ParseNumber("1.5E+3", value, true));
    EXPECT_EQ(value, 1500);
    EXPECT_FALSE(TextFormat::ParseNumber("1e", value, true));
    EXPECT_FALSE(TextFormat::ParseNumber("1e999999999999", value, true));
}
