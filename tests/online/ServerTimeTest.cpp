#include "Frame.h"
#include "Machine.h"
#include "Preferences.h"
#include "ST.h"
#include <gtest/gtest.h>

using Kind = DateTime::Kind;

class ServerTime : public testing::Test {
protected:
    ~ServerTime() override { ST::Reset(); Frame::I().Reset(); Machine::I() = device; }
    static void SetJapanTime(const DateTime &now) { ST::SetServerStartTime(now.AddHours(-9).Marked(Kind::Utc)); }
    const Machine device = Machine::I();
};

TEST_F(ServerTime, FollowsTheDeviceUntilItIsSet)
{
    Frame::I().Reset();
    Machine::I().UtcNow = [] { return 1673740800.5; };   // 2023-01-15
    EXPECT_EQ(ST::Now().ToText("O"), "2023-01-15T09:00:00.5000000Z");
    Frame::I().Run(30);
    EXPECT_EQ(ST::Now2().Value, 30);
    ST::UseDeviceClock();
    EXPECT_EQ(ST::Now2().Value, 1673740800);
    Frame::I().Run(30);
    EXPECT_EQ(ST::Now2().Value, 1673740830);
}

TEST_F(ServerTime, GoesOnWithRealTimeFromTheServersDate)
{
    Frame::I().TimeScale = 0;
    Frame::I().Run(10);
    Machine::I().UtcOffset = [] { return 3600; };
    ST::SetServerStartTime(DateTime(2023, 1, 15, 1));     // unmarked: the device's
    Frame::I().Run(5);
    EXPECT_EQ(ST::Now(), DateTime(2023, 1, 15, 9, 0, 5));
    EXPECT_EQ(ST::Now2().Get(), DateTime(2023, 1, 15, 0, 0, 5));
    EXPECT_EQ(*ST::TryParse(ST::Now().ToText("u")), ST::Now());
}

TEST_F(ServerTime, DayAndWeekChangeAtFive)
{
    SetJapanTime(DateTime(2023, 1, 18, 4, 59, 59));       // a Wednesday
    EXPECT_EQ(ST::CurrentSystemDay(), DateTime(2023, 1, 17));
    EXPECT_EQ(ST::CurrentSystemWeekStartDay(), DateTime(2023, 1, 11));
    EXPECT_EQ(ST::ThisDayChangingTime(), DateTime(2023, 1, 18, 5));
    EXPECT_EQ(ST::ThisDayPastChangeTime2(), DateTime(2023, 1, 17));
    SetJapanTime(DateTime(2023, 1, 18, 5));
    EXPECT_EQ(ST::CurrentSystemDay(), DateTime(2023, 1, 18));
    EXPECT_EQ(ST::GetWeekStartTime(ST::CurrentSystemDay()), DateTime(2023, 1, 18, 5));
    EXPECT_EQ(ST::ThisDayChangedTime(), DateTime(2023, 1, 18, 5));
    EXPECT_EQ(ST::CurrentSystemMonthStartDay(), DateTime(2023, 1, 1));
    SetJapanTime(DateTime(2023, 1, 18, 9));
    EXPECT_EQ(ST::ThisDayPastChangeTime2(), DateTime(2023, 1, 18));
    EXPECT_EQ(ST::ThisDayIncomingChangeTime2(), DateTime(2023, 1, 19));
    for (int day = 18; day < 25; ++day) EXPECT_EQ(ST::GetWeekStartDay(DateTime(2023, 1, day, 7)), DateTime(2023, 1, 18, 7));
}

TEST_F(ServerTime, AbsurdClocksAreInvalid)
{
    const struct { DateTime Now; bool IsInvalid; } cases[] = {
        {DateTime(2020, 1, 1), false}, {DateTime(2020, 1, 1).AddSeconds(-1), true}, {DateTime(2050, 1, 1), false}, {DateTime(2050, 1, 1).AddSeconds(1), true},
    };
    Frame::I().Reset();
    for (const auto &[now, isInvalid] : cases) {
        SetJapanTime(now);
        EXPECT_EQ(ST::IsInvalidTime(), isInvalid) << now.ToText("u").toStdString();
    }
    EXPECT_EQ(ST::GetTick(DateTime(2000, 1, 1).AddSeconds(0.9)), 3155673600);
}

TEST(UnixDatetime, KeepsAnInstant)
{
    const UnixDatetime date(DateTime(2045, 1, 15, 0, 5, 0, Kind::Utc).AddSeconds(0.75));
    EXPECT_EQ(date.Current(), "2045-01-15 00:05:00Z");
    EXPECT_EQ(date.JSTCurrent(), "[JST] 2045/01/15 9:05:00");
    EXPECT_TRUE(UnixDatetime().IsEmpty());
    EXPECT_TRUE(date.IsPast(UnixDatetime(5)));
    EXPECT_FALSE(date.IsInSpan(date, UnixDatetime(1e18)));

    UnixDatetime(1673740800.1239).SavePP("date");
    EXPECT_EQ(Preferences::Text("date"), "1673740800.124");
    EXPECT_EQ(UnixDatetime::RestorePP("date").Get().ToText("O"), "2023-01-15T00:00:00.1240000Z");
    EXPECT_EQ(UnixDatetime::RestorePP("absent").Value, 0);
}
