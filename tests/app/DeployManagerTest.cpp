/*
 * Checks the deployment settings: language, operators, opening windows, remote dates and loaded
 * content. The state under test is static and shared, so the fixture puts it back before and after
 * each test and sets the server clock to noon in Japan. Tests then change the remote
 * configuration, the device or the clock and ask again; questions answered by callback go through
 * Answer, which steps the stage until the reply is due.
 */
#include "DeployManager.h"
#include "Machine.h"
#include "Preferences.h"
#include "RemoteConfigManager.h"
#include "ServerTimeManager.h"
#include "StoredUserData2.h"
#include "TestMain.h"
#include "TextFormat.h"
#include "UserData.h"

class DeployManagerTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        DeployManager::Reset();
        RemoteConfigManager::S()->Set({});
        SetTime("2026-01-15 12:00:00");
    }
    void TearDown() override
    {
        Machine::Reset();
        RemoteConfigManager::S()->Set({});
        ServerTimeManager::Reset();
        DeployManager::Reset();
        StageTest::TearDown();
    }
    // Takes a wall clock time in Japan and stores it as UTC: "2026-01-15 12:00:00" becomes
    // 03:00:00 UTC, nine hours earlier.
    static void SetTime(const char *japan)
    {
        ServerTimeManager::SetServerStartTime(DateTime::Parse(japan)->AddHours(-9).Marked(DateTime::Kind::Utc));
    }
    // The callback must not run inside the call, and must have run after two steps. It writes to a
    // local by reference, so the steps have to happen before returning; without an answer, value()
    // throws.
    static bool Answer(const std::function<void(const DeployManager::BoolAction &)> &ask)
    {
        std::optional<bool> answer;
        ask([&](bool result) { answer = result; });
        EXPECT_FALSE(answer);
        Stage::I().Step(2);
        return answer.value();
    }
};

TEST_F(DeployManagerTest, TheFirstReadingChoosesTheLanguage)
{
    const struct {
        const char *Device;
        QStringList Offered;
        const char *Chosen;
    } cases[] = {{"Japanese", {"English"}, "Japanese"}, {"French", {"English", "French"}, "French"},
        {"German", {"English", "French"}, "English"}};
    const QStringList usual = DeployManager::SupportedLangs;
    for (const auto &[device, offered, chosen] : cases) {
        // The choice is remembered under this key, so each case has to forget the one before it.
        Preferences::Delete(DeployManager::PLAYER_PREFS_LANG);
        Machine::I().Language = [device = device] { return QString(device); };
        DeployManager::SupportedLangs = offered;
        EXPECT_EQ(DeployManager::Ln(), chosen);
        // The device changes its language after the first reading, and the remembered choice has
        // to hold. The first case also shows that Japanese is chosen when the offered list lacks
        // it, while German falls back to English.
        Machine::I().Language = [] { return QString("Japanese"); };
        EXPECT_EQ(DeployManager::Ln(), chosen);
    }
    DeployManager::SupportedLangs = usual;
    DeployManager::SetLn("Japanese");
    EXPECT_TRUE(DeployManager::IsJp());
    EXPECT_EQ(DeployManager::LangIndex(), 1);
    EXPECT_EQ(DeployManager::GetNewsRSSKey(), "cv1_rss");
    // A language without an entry of its own gets index 0 and the English news key.
    DeployManager::SetLn("Basque");
    EXPECT_EQ(DeployManager::LangIndex(), 0);
    EXPECT_EQ(DeployManager::GetNewsRSSKey(), "cv1_rss_en");
    Preferences::Delete(DeployManager::PLAYER_PREFS_LANG);
}

TEST_F(DeployManagerTest, OnlyTheRemoteListMakesOperators)
{
    EXPECT_FALSE(DeployManager::IsAdmin());
    SceneObject::Add<UserData>(Stage::I().Canvas());
    UserData::SetThisData(std::make_shared<StoredUserData2>());
    DeployManager::SetValues({});
    // A flag in the player's own save gives no rights.
    UserData::ThisData()->StrSet.Gain("IsAdmin");
    EXPECT_FALSE(DeployManager::IsAdmin());
    RemoteConfigManager::S()->Set({{"AdminID", "somebody," + UserData::UserID()}});
    EXPECT_TRUE(DeployManager::IsAdmin());
    // The list is split at commas and not trimmed, so the space before the ID spoils the match.
    RemoteConfigManager::S()->Set({{"AdminID", "somebody, " + UserData::UserID()}});
    EXPECT_FALSE(DeployManager::IsAdmin());
}

TEST_F(DeployManagerTest, WindowsBelongToTheirEnds)
{
    // Despite the Z, the ranking's times are compared with the clock in Japan: it opens at 12:00
    // there, which is 03:00 UTC.
    DeployManager::Values.RankingStart = "2026-01-15T12:00:00Z";
    DeployManager::Values.RankingEnd = "2026-01-15T13:00:00Z";
    EXPECT_TRUE(DeployManager::CanOpenRanking());
    SetTime("2026-01-15 11:59:58");
    EXPECT_FALSE(DeployManager::CanOpenRanking());
    DeployManager::Values.RankingEnd = "soon";
    EXPECT_FALSE(DeployManager::CanOpenRanking());

    // The other windows are read as the device's own time.
    Machine::I().UtcOffset = [] { return 2 * 3600; };
    // 10:00Z plus the device's two hours gives 12:00, and that is held against the clock in Japan,
    // so two seconds earlier is still closed.
    DeployManager::Values.VersusStart = "2026-01-15T10:00:00Z";
    SetTime("2026-01-15 11:59:58");
    EXPECT_FALSE(DeployManager::CanPlayVersus());
    SetTime("2026-01-15 12:00:00");
    EXPECT_TRUE(DeployManager::CanPlayVersus());
    // An unreadable end throws here, whereas the ranking just answers false.
    DeployManager::Values.VersusEnd = "soon";
    EXPECT_THROW(DeployManager::CanPlayVersus(), FormatError);
}

TEST_F(DeployManagerTest, BothEndsBelongToAPlayableSpan)
{
    const DeployManager::DataPlayable span{"2026-01-15 12:00:00", "2026-01-15 13:00:00"};
    for (const auto &[time, inside] : {std::pair("2026-01-15 11:59:59", false), {"2026-01-15 12:00:00", true},
             {"2026-01-15 13:00:00", true}, {"2026-01-15 13:00:01", false}}) {
        SetTime(time);
        EXPECT_EQ(span.IsInSpan(), inside) << time;
    }
}

TEST_F(DeployManagerTest, FeaturesCloseByRemoteDatesButNotOffline)
{
    const auto asks = [](const DeployManager::BoolAction &OnEnd) {
        DeployManager::CheckCurrentNetworkFunction("Shop", OnEnd);
    };
    EXPECT_TRUE(Answer(asks));
    // The closing date lies an hour before the fixture's noon.
    RemoteConfigManager::S()->Set({{"Func.Shop.To", "2026-01-15 11:00:00"}});
    EXPECT_FALSE(Answer(asks));
    DeployManager::CompleteOfflineMode = true;
    EXPECT_TRUE(Answer(asks));
}

TEST_F(DeployManagerTest, TheContentReplacesTheBuiltInSettings)
{
    EXPECT_TRUE(Answer([](const auto &OnEnd) { DeployManager::LoadServerDataSO(OnEnd, 5); }));
    EXPECT_EQ(DeployManager::Values.News_RSS_Key_En, "news_en");
    EXPECT_EQ(DeployManager::Values.ScoreKey, "Score-v1.0.0");
    EXPECT_FALSE(DeployManager::Values.URLClock.isEmpty());
    EXPECT_EQ(DeployManager::LoadedHash.size(), 32);

    // With no content to read the load fails, and the values of the last good load stay.
    Machine::I().Content = QDir("/nowhere");
    EXPECT_FALSE(Answer([](const auto &OnEnd) { DeployManager::LoadServerDataSO(OnEnd, 5); }));
    EXPECT_EQ(DeployManager::Values.News_RSS_Key_En, "news_en");
}

TEST_F(DeployManagerTest, KnowsItsVersionAndItsDays)
{
    EXPECT_TRUE(DeployManager::VersionData.IsValid());
    EXPECT_FALSE((VersionInfoData{.Version = "1.4"}.CheckVersionNumber(10400)));
    // Just before five in the morning the 15th still counts as the 14th, a Wednesday, on which the
    // week also starts. The week's ID is the day number of that start.
    SetTime("2026-01-15 04:59:59");
    EXPECT_EQ(DeployManager::ThisDay(), DateTime(2026, 1, 14));
    EXPECT_EQ(DeployManager::WeekStartDay(), DateTime(2026, 1, 14));
    EXPECT_EQ(DeployManager::ThisWeekId(), 739629);  // days from 0001-01-01
}
