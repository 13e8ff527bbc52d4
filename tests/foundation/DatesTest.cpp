/*
 * Fixes the rounding and boundary rules of the time helpers, then those of a checker that passes
 * once per interval and of stored flags. The cases that count from Noon use one fixed moment in
 * UTC, so the day of the run does not matter to them.
 */
#include "DateHelper.h"
#include "DateTimeEx.h"
#include "PP.h"
#include "ServerTimeManager.h"
#include "TimePassChecker.h"
#include <gtest/gtest.h>

static const DateTime Noon(2024, 3, 5, 12, 0, 0, DateTime::Kind::Utc);

TEST(DateHelper, ShortDurations)
{
    // Units are cut off, not rounded: 3599 seconds are 59 whole minutes, and four days less an
    // hour read as 3day. Less than a minute, even a negative span, gives 1min-.
    const struct {
        double Seconds;
        const char *Text;
    } cases[] = {
        {0, "1min-"},
        {-9999, "1min-"},
        {59, "1min-"},
        {61, "1min"},
        {3599, "59min"},
        {7199, "1hour"},
        {86399, "23hour"},
        {4 * 86400 - 3600, "3day"},
    };
    for (const auto &[seconds, text] : cases)
        EXPECT_EQ(DateHelper::TimeDiff(Noon.AddSeconds(seconds), Noon).toStdString(), text) << seconds;
    EXPECT_EQ(DateHelper::SecToTimeFormat(0), "00:00:00");
    EXPECT_EQ(DateHelper::SecToTimeFormat(61), "00:01:01");
    EXPECT_EQ(DateHelper::SecToTimeFormat(360000), "100:00:00");
}

TEST(DateHelper, DatesAsTexts)
{
    EXPECT_EQ(DateHelper::GetDateString(Noon), "2024/03/05");
    EXPECT_EQ(DateHelper::GetTimeString(Noon.AddSeconds(7)), "12:00:07");
    EXPECT_EQ(DateHelper::GetTimeShortString(Noon, "-"), "12-00");
    EXPECT_EQ(DateTimeEx::ToS(Noon), "2024-03-05 12:00:00Z");
    EXPECT_EQ(DateTimeEx::ToUnixTime(DateTime(1970, 1, 2).AddSeconds(0.9)), 86400);
}

TEST(DateHelper, Spans)
{
    const auto at = [](int hour) { return Noon.AddHours(hour); };
    // InSpan counts its ends in, while IsInLifespanTime leaves both out.
    EXPECT_TRUE(DateHelper::InSpan(at(1), at(1), at(1)));
    EXPECT_FALSE(DateHelper::IsInLifespanTime(at(1), at(1), at(2)));
    EXPECT_FALSE(DateHelper::IsInLifespanTime(at(2), at(1), at(2)));
    // It is enough that either span lies inside the other. Touching at one end is not enough, nor
    // are equal spans.
    EXPECT_TRUE(DateHelper::IsSpanCovered(at(1), at(5), at(2), at(3)));
    EXPECT_TRUE(DateHelper::IsSpanCovered(at(2), at(3), at(1), at(5)));
    EXPECT_FALSE(DateHelper::IsSpanCovered(at(1), at(2), at(2), at(3)));
    EXPECT_FALSE(DateHelper::IsSpanCovered(at(1), at(2), at(1), at(2)));
    // A day starts at five in the morning, so 04:59:59 on 2 March still belongs to 1 March.
    EXPECT_EQ(DateHelper::CurrentDate(DateTime(2024, 3, 2, 4, 59, 59)), DateTime(2024, 3, 1));
    EXPECT_EQ(DateHelper::CurrentDate(DateTime(2024, 3, 2, 5)), DateTime(2024, 3, 2));
}

TEST(TimePassChecker, PassesOncePerInterval)
{
    TimePassChecker mark;
    EXPECT_TRUE(mark.CheckMin(Noon, 5));
    EXPECT_FALSE(mark.CheckMin(Noon, 5));
    // Exactly five minutes are not enough. A refused check leaves the mark at noon, or the next
    // one would be a single second later and fail too.
    EXPECT_FALSE(mark.CheckMin(Noon.AddMinutes(5), 5));
    EXPECT_TRUE(mark.CheckMin(Noon.AddMinutes(5).AddSeconds(1), 5));

    ServerTimeManager::SetServerStartTime(Noon);
    TimePassChecker now;
    EXPECT_TRUE(now.CheckDay(1));
    EXPECT_FALSE(now.Check(0));
    ServerTimeManager::Reset();
}

TEST(PPFlgHelper, Flags)
{
    EXPECT_FALSE(PP::Get("flag"));
    PP::Set("flag");
    EXPECT_TRUE(PP::Get("flag"));
    PP::Set("flag", false);
    EXPECT_FALSE(PP::Get("flag"));
    PP::Set("flag");
    PP::Del("flag");
    EXPECT_FALSE(PP::Get("flag"));
}
