/*
 * Pins down how dates are read, written, counted and converted between zones. Most checks compare
 * a parsed or computed date with a written form or with a second date built from numbers. The zone
 * test replaces the offset in the shared Machine and puts the old state back at its end.
 */
#include "DateTime.h"
#include "Machine.h"
#include <gtest/gtest.h>

using Kind = DateTime::Kind;

// An offset in the text is subtracted to reach UTC: 20:05:07 at -05:00 becomes 01:05:07 on the
// next day. The first day of year 1 at +09:00 would fall before the earliest date and stays at the
// limit instead.
TEST(DateTime, ReadsAllFormsInUse)
{
    // clang-format off
    const struct { const char *Text; const char *Reading; Kind Mark; } cases[] = {
        {"2023/01/15 09:05:07", "2023-01-15 09:05:07Z", Kind::None},
        {"2023-01-15 09:05:07", "2023-01-15 09:05:07Z", Kind::None},
        {" 2023/1/5 ", "2023-01-05 00:00:00Z", Kind::None},
        {"2023/1/5 9:05", "2023-01-05 09:05:00Z", Kind::None},
        {"2023-01-15T09:05:07.25", "2023-01-15 09:05:07Z", Kind::None},
        {"2023-01-15T09:05:07Z", "2023-01-15 09:05:07Z", Kind::Utc},
        {"2023-01-15 09:05:07Z", "2023-01-15 09:05:07Z", Kind::Utc},
        {"2023-01-15T09:05:07+09:00", "2023-01-15 00:05:07Z", Kind::Utc},
        {"2023-01-15T20:05:07.1234567-05:00", "2023-01-16 01:05:07Z", Kind::Utc},
        {"01/15/2023 09:05:07", "2023-01-15 09:05:07Z", Kind::None},
        {"Sun, 15 Jan 2023 09:05:07 GMT", "2023-01-15 09:05:07Z", Kind::Utc},
        {"Sun, 15 Jan 2023 09:05:07 +0900", "2023-01-15 00:05:07Z", Kind::Utc},
        {"15 Jan 2023 09:05:07 +0000", "2023-01-15 09:05:07Z", Kind::Utc},
        {"0001-01-01T00:00:00+09:00", "0001-01-01 00:00:00Z", Kind::Utc},
    };
    // clang-format on
    for (const auto &[text, reading, mark] : cases) {
        const auto date = DateTime::Parse(text);
        // The form "u" ends in Z whatever the mark is, so the mark needs a check of its own below.
        // ASSERT ends the test here because an empty result must not be dereferenced.
        ASSERT_TRUE(date) << text;
        EXPECT_EQ(date->ToText("u").toStdString(), reading) << text;
        EXPECT_EQ(date->Mark(), mark) << text;
    }
    for (const char *text : {"", "abc", "2023", "2023/13/01", "2023/02/29", "2023/01-05", "2023/01/05 24:00",
             "2023/01/05 9", "2023/01/05 09:05 x", "2023/01/05T", "0000/01/01", "2023/01/05 09:05:07+", "1673740800",
             "01/15/23 00:00:00"})
        EXPECT_FALSE(DateTime::Parse(text)) << text;
}

TEST(DateTime, WritesWhatItReads)
{
    const DateTime date = DateTime(2024, 2, 29, 23, 59, 58, Kind::Utc).AddSeconds(0.1234567);
    EXPECT_EQ(date.ToText("O"), "2024-02-29T23:59:58.1234567Z");
    EXPECT_EQ(DateTime::Parse(date.ToText("O"))->Ticks(), date.Ticks());
    EXPECT_EQ(date.ToText(), "02/29/2024 23:59:58");
    EXPECT_EQ(date.ToText("r"), "Thu, 29 Feb 2024 23:59:58 GMT");
    EXPECT_EQ(date.ToText("yyyy/M/d H:mm"), "2024/2/29 23:59");
    // These forms drop the fraction, so what is read back is compared with the date less 0.1234567
    // seconds.
    for (const char *form : {"G", "u", "r"})
        EXPECT_EQ(DateTime::Parse(date.ToText(form))->SecondsSince(date.AddSeconds(-0.1234567)), 0) << form;
    EXPECT_EQ(DateTime().ToText(), "01/01/0001 00:00:00");
    EXPECT_EQ(DateTime::Parse(DateTime().ToText()), DateTime());
}

TEST(DateTime, CountsOverMonthsAndStaysInsideItsLimits)
{
    EXPECT_EQ(DateTime(2024, 2, 28).AddDays(2), DateTime(2024, 3, 1));
    EXPECT_EQ(DateTime(2023, 1, 18).DayOfWeek(), 3);
    // The century has 36524 days, as 1900 was no leap year; times 86400 that is more than a signed
    // 32-bit number holds.
    EXPECT_EQ(DateTime(2000, 1, 1).SecondsSince(DateTime(1900, 1, 1)), 3155673600);
    EXPECT_EQ(DateTime::FromUnix(1673740800), DateTime(2023, 1, 15));
    EXPECT_EQ(DateTime(2023, 1, 15).ToUnix(), 1673740800);
    EXPECT_EQ(DateTime().AddSeconds(-1), DateTime());
    // A step far beyond the range of integers has to stop at the limit and not wrap round.
    EXPECT_EQ(DateTime::Max().AddDays(1e300), DateTime::Max());
    EXPECT_EQ(DateTime::Max().Year(), 9999);
}

TEST(DateTime, ComparesReadingsAndConvertsByTheDeviceZone)
{
    const Machine device = Machine::I();
    Machine::I().UtcOffset = [] { return 9 * 3600; };
    const DateTime local(2023, 1, 15, 9, 0, 0, Kind::Local);
    // Equality looks at the reading alone: 09:00 local equals 09:00 UTC, though nine hours lie
    // between them.
    EXPECT_EQ(local, local.Marked(Kind::Utc));
    EXPECT_EQ(local.ToUniversal(), DateTime(2023, 1, 15));
    // A date without a mark counts as local, so 09:00 becomes 00:00. The next line shows that a
    // date already in UTC is not shifted again.
    EXPECT_EQ(local.Marked(Kind::None).ToUniversal(), DateTime(2023, 1, 15));
    EXPECT_EQ(local.ToUniversal().ToUniversal(), DateTime(2023, 1, 15));
    EXPECT_EQ(local.ToUniversal().ToLocal(), local);
    EXPECT_EQ(local.ToText("O"), "2023-01-15T09:00:00.0000000+09:00");
    Machine::I() = device;
}
