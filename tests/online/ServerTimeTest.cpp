/*
 * Checks the game's clock: how it is set, how it runs on and where its days and weeks begin. Now
 * gives Japan time, nine hours ahead of UTC, while Now2 counts in UTC as Unix seconds. The first
 * fixture drives Frame and Machine by hand, so time passes only as a test says. The second works
 * on a stage, with prepared answers to the web requests, and also covers a time server and the
 * dialog for an impossible date. Both fixtures put back the device they found, since Machine and
 * the clock are shared by the whole program.
 */
#include "DUVManager.h"
#include "DeployManager.h"
#include "DialogManager.h"
#include "Frame.h"
#include "Http.h"
#include "Machine.h"
#include "Preferences.h"
#include "ServerTimeManager.h"
#include "SceneObject.h"
#include "TestMain.h"
#include <QUdpSocket>
#include <QtEndian>

using Kind = DateTime::Kind;

class ServerTime : public testing::Test {
protected:
    ~ServerTime() override
    {
        ServerTimeManager::Reset();
        Frame::I().Reset();
        Machine::I() = device;
    }
    static void SetJapanTime(const DateTime &now)
    {
        // Takes a Japan time and sets the same instant in UTC: 05:00 on the 18th becomes 20:00 on
        // the 17th. Without the mark the value would be read as the device's local time.
        ServerTimeManager::SetServerStartTime(now.AddHours(-9).Marked(Kind::Utc));
    }
    // Copied when the fixture is built, before a test replaces any of the functions in it.
    const Machine device = Machine::I();
};

TEST_F(ServerTime, FollowsTheDeviceUntilItIsSet)
{
    Frame::I().Reset();
    Machine::I().UtcNow = [] { return 1673740800.5; };  // 2023-01-15
    // Nine hours are added to the device's midnight. The text still ends in Z, although it shows
    // Japan time.
    EXPECT_EQ(ServerTimeManager::Now().ToText("O"), "2023-01-15T09:00:00.5000000Z");
    Frame::I().Run(30);
    // Until it is set, Now2 doesn't know the date and just counts the seconds the frames have run,
    // from zero.
    EXPECT_EQ(ServerTimeManager::Now2().Value, 30);
    ServerTimeManager::UseDeviceClock();
    EXPECT_EQ(ServerTimeManager::Now2().Value, 1673740800);
    Frame::I().Run(30);
    // UtcNow stands still here, so the 30 seconds come from the frames. The half second of the
    // device's clock was dropped on the way into Now2.
    EXPECT_EQ(ServerTimeManager::Now2().Value, 1673740830);
}

TEST_F(ServerTime, GoesOnWithRealTimeFromTheServersDate)
{
    // A paused game must not stop the clock. The ten seconds run before the date is set must not
    // be added to it either.
    Frame::I().TimeScale = 0;
    Frame::I().Run(10);
    Machine::I().UtcOffset = [] { return 3600; };
    // The device is one hour ahead of UTC, so its 01:00 is 00:00 UTC and 09:00 in Japan. Five more
    // seconds give the values below.
    ServerTimeManager::SetServerStartTime(DateTime(2023, 1, 15, 1));  // unmarked: the device's
    Frame::I().Run(5);
    EXPECT_EQ(ServerTimeManager::Now(), DateTime(2023, 1, 15, 9, 0, 5));
    EXPECT_EQ(ServerTimeManager::Now2().Get(), DateTime(2023, 1, 15, 0, 0, 5));
    EXPECT_EQ(*ServerTimeManager::TryParse(ServerTimeManager::Now().ToText("u")), ServerTimeManager::Now());
}

TEST_F(ServerTime, DayAndWeekChangeAtFive)
{
    SetJapanTime(DateTime(2023, 1, 18, 4, 59, 59));  // a Wednesday
    // One second before five still belongs to the 17th. Weeks begin on Wednesday, so this is the
    // last day of the week that began on the 11th.
    EXPECT_EQ(ServerTimeManager::CurrentSystemDay(), DateTime(2023, 1, 17));
    EXPECT_EQ(ServerTimeManager::CurrentSystemWeekStartDay(), DateTime(2023, 1, 11));
    EXPECT_EQ(ServerTimeManager::ThisDayChangingTime(), DateTime(2023, 1, 18, 5));
    // This one changes at midnight UTC, which is 09:00 in Japan. At 04:59:59 in Japan it is
    // 19:59:59 on the 17th in UTC.
    EXPECT_EQ(ServerTimeManager::ThisDayPastChangeTime2(), DateTime(2023, 1, 17));
    SetJapanTime(DateTime(2023, 1, 18, 5));
    EXPECT_EQ(ServerTimeManager::CurrentSystemDay(), DateTime(2023, 1, 18));
    EXPECT_EQ(ServerTimeManager::GetWeekStartTime(ServerTimeManager::CurrentSystemDay()), DateTime(2023, 1, 18, 5));
    // Five o'clock sharp already counts as changed.
    EXPECT_EQ(ServerTimeManager::ThisDayChangedTime(), DateTime(2023, 1, 18, 5));
    EXPECT_EQ(ServerTimeManager::CurrentSystemMonthStartDay(), DateTime(2023, 1, 1));
    SetJapanTime(DateTime(2023, 1, 18, 9));
    EXPECT_EQ(ServerTimeManager::ThisDayPastChangeTime2(), DateTime(2023, 1, 18));
    EXPECT_EQ(ServerTimeManager::ThisDayIncomingChangeTime2(), DateTime(2023, 1, 19));
    // The seven days from Wednesday to Tuesday lead back to the same Wednesday, and the time of
    // day is kept.
    for (int day = 18; day < 25; ++day)
        EXPECT_EQ(ServerTimeManager::GetWeekStartDay(DateTime(2023, 1, day, 7)), DateTime(2023, 1, 18, 7));
}

TEST_F(ServerTime, AbsurdClocksAreInvalid)
{
    const struct {
        DateTime Now;
        bool IsInvalid;
    } cases[] = {
        {DateTime(2020, 1, 1), false},
        {DateTime(2020, 1, 1).AddSeconds(-1), true},
        {DateTime(2050, 1, 1), false},
        {DateTime(2050, 1, 1).AddSeconds(1), true},
    };
    Frame::I().Reset();
    for (const auto &[now, isInvalid] : cases) {
        SetJapanTime(now);
        EXPECT_EQ(ServerTimeManager::IsInvalidTime(), isInvalid) << now.ToText("u").toStdString();
    }
    // Ticks are whole seconds since 1900: 36524 days of 86400 seconds make 3155673600. The 0.9 is
    // cut off, not rounded.
    EXPECT_EQ(ServerTimeManager::GetTick(DateTime(2000, 1, 1).AddSeconds(0.9)), 3155673600);
}

TEST(UnixDatetime, KeepsAnInstant)
{
    const UnixDatetime date(DateTime(2045, 1, 15, 0, 5, 0, Kind::Utc).AddSeconds(0.75));
    EXPECT_EQ(date.Current(), "2045-01-15 00:05:00Z");
    // The hour has no leading zero here, unlike in the UTC text above, and the 0.75 seconds are
    // dropped in both.
    EXPECT_EQ(date.JSTCurrent(), "[JST] 2045/01/15 9:05:00");
    EXPECT_TRUE(UnixDatetime().IsEmpty());
    EXPECT_TRUE(date.IsPast(UnixDatetime(5)));
    EXPECT_FALSE(date.IsInSpan(date, UnixDatetime(1e18)));

    // Saved as text with three decimals, so .1239 is rounded to .124 and comes back as 124
    // milliseconds.
    UnixDatetime(1673740800.1239).SavePP("date");
    EXPECT_EQ(Preferences::Text("date"), "1673740800.124");
    EXPECT_EQ(UnixDatetime::RestorePP("date").Get().ToText("O"), "2023-01-15T00:00:00.1240000Z");
    // A key that was never saved gives zero, not an error.
    EXPECT_EQ(UnixDatetime::RestorePP("absent").Value, 0);
}

class ServerTimeFetch : public StageTest {
protected:
    ~ServerTimeFetch() override
    {
        Http::Transport = {};
        ServerTimeManager::Reset();
        Machine::I() = device;
        DeployManager::Reset();
    }

    void Answer(const HttpReply &reply)
    {
        // The reply is captured by value, because the lambda outlives the call to Answer that it
        // came with.
        Http::Transport = [=, this](const HttpRequest &request, Http::OnReply onReply) {
            asked << request.Method + ' ' + request.Address;
            onReply(reply);
            return true;
        };
    }
    bool Fetch(void (*init)(ServerTimeManager::Action))
    {
        bool done = false;
        init([&] { done = true; });
        // The transport replies at once, but the caller must still not hear of it inside the call.
        // The stage has to step first.
        EXPECT_FALSE(done);
        return Stage::I().StepUntil([&] { return done; });
    }

    const Machine device = Machine::I();
    QStringList asked;
};

TEST_F(ServerTimeFetch, TakesTheServersDate)
{
    DeployManager::Values.URLClock = "http://clock";
    // The date comes as a JSON string, quotes included. 03:00 UTC is 12:00 in Japan.
    Answer({.Status = 200, .Body = "\"2026-01-15T03:00:00Z\""});
    EXPECT_TRUE(Fetch(ServerTimeManager::Init));
    EXPECT_EQ(asked, QStringList("GET http://clock"));
    EXPECT_TRUE(ServerTimeManager::Prepared);
    // The half second keeps a clock that stands a hair before noon from being shown as 11:59.
    EXPECT_EQ(ServerTimeManager::Now().AddSeconds(0.5).ToText("yyyy-MM-dd HH:mm"), "2026-01-15 12:00");

    // The same instant as above, this time as plain Unix seconds.
    Answer({.Status = 200, .Body = "1768446000"});
    EXPECT_TRUE(Fetch(ServerTimeManager::Init2));
    // The clock goes on while the stage steps, so up to one second of difference is allowed.
    EXPECT_NEAR(ServerTimeManager::Now2().Value, 1768446000, 1);
}

TEST_F(ServerTimeFetch, FallsBackToTheDevicesClock)
{
    Machine::I().UtcNow = [] { return 1673740800.0; };
    // Status 200 with a text that is no date must end like a failed request: the callback still
    // runs, but Prepared stays false.
    Answer({.Status = 200, .Body = "<html>"});
    EXPECT_TRUE(Fetch(ServerTimeManager::Init));
    Answer({.Error = "no network"});
    EXPECT_TRUE(Fetch(ServerTimeManager::Init));
    EXPECT_FALSE(ServerTimeManager::Prepared);
    for (const HttpReply &reply : {HttpReply{.Error = "no network"}, {.Status = 200, .Body = "Back soon"}}) {
        Answer(reply);
        EXPECT_TRUE(Fetch(ServerTimeManager::Init2));
        EXPECT_NEAR(ServerTimeManager::Now2().Value, 1673740800, 1);
    }
}

TEST_F(ServerTimeFetch, AsksATimeServer)
{
    QUdpSocket server;
    // No port is given, so the system picks a free one, which is then passed to the manager.
    ASSERT_TRUE(server.bind(QHostAddress::LocalHost));
    ServerTimeManager::NetworkTimeServer = "127.0.0.1";
    ServerTimeManager::NetworkTimePort = server.localPort();
    QByteArray question(48, '\0');
    QObject::connect(&server, &QUdpSocket::readyRead, [&] {
        QHostAddress from;
        quint16 port;
        server.readDatagram(question.data(), question.size(), &from, &port);
        QByteArray reply(48, '\0');
        // An NTP packet has 48 bytes, and the time of sending starts at byte 40: first the seconds
        // since 1900, here the start of the year 2000, highest byte first.
        qToBigEndian<quint32>(3155673600, reply.data() + 40);
        // The fraction counts in parts of 2^32, so 0x80000000 is half a second.
        qToBigEndian<quint32>(0x80000000, reply.data() + 44);
        server.writeDatagram(reply, from, port);
    });
    DateTime answer;
    ServerTimeManager::GetNetworkTime([&](const DateTime &date) { answer = date; });
    EXPECT_TRUE(Stage::I().StepUntil([&] { return answer != DateTime(); }));
    EXPECT_EQ(answer.ToText("O"), "2000-01-01T00:00:00.5000000Z");
    // A request is a first byte of 0x1B, which stands for version 3 in client mode, followed by 47
    // zeros.
    EXPECT_EQ(question, "\x1B" + QByteArray(47, '\0'));
}

TEST_F(ServerTimeFetch, AnImpossibleDateEndsTheGame)
{
    int quits = 0;
    // Counts the calls, so that the game's end doesn't end the test program.
    Machine::I().Quit = [&](int) { ++quits; };
    Machine::I().UtcNow = [] { return 1673740800.0; };
    Make(R"(Item {
        MessageDialog { }
        FadeManager { imgFade: cover }
        Rectangle { id: cover; visible: false }
        ServerTimeMonitor {}
    })");
    // With a believable date the monitor has to stay quiet, however often it looks during these
    // steps.
    Stage::I().Step(120);
    QQuickItem *panel = DialogManager::Instance()->GOPanel;
    EXPECT_FALSE(SceneObject::IsActive(panel));
    // Zero is the start of 1970, well before the first valid date in 2020.
    Machine::I().UtcNow = [] { return 0.0; };
    Stage::I().Step(70);
    EXPECT_TRUE(SceneObject::IsActive(panel));
    DialogManager::Instance()->CloseDialog();
    Stage::I().Step(70);
    // The game ends after the player has closed the dialog, and it does so once.
    EXPECT_EQ(quits, 1);
}
