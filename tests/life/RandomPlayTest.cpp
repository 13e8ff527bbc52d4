#include "ControllerTown.h"
#include "Masters.h"
#include "StoredCharaData.h"
#include "StoredUserData2.h"
#include "Walker.h"
#include "app/StartedGame.h"

namespace {

struct Evening {
    quint32 Seed;
    bool Rich;
    bool ServerFails;
};

// Whoever quits or throws the profile away has had their evening.
bool EndsThePlay(const QQuickItem *item)
{
    static const QStringList ends{"exit", "saveData", "savedataMenu", "login"};
    return item && ends.contains(item->objectName());
}

// Taps at random through title, town and dungeon, over several starts and past the change of day and week.
// CINDERVAULTS_WALK=N makes each sitting N actions long; --gtest_random_seed=N takes other ways.
class RandomPlay : public StartedGame, public testing::WithParamInterface<Evening> {
protected:
    void Play()
    {
        KnowTheGame();
        FailRequests(0);
        Start();
        ArriveAtTitle();
        Machine::I().Quit = [this](int) { hasQuit = true; };
        hasQuit = false;
    }
    void EnterTown()
    {
        for (int press = 0; press < 8 && !Walker::Reaches(Find("start")); ++press) Back();
        if (Walker::Reaches(Find("start"))) Tap("start");
        for (int page = 0; page < 8 && Scenes::I().Current() != "town"; ++page)
            if (!ReachScene("town", 5) && !(Question() + Message()).isEmpty()) Answer(false);
        ASSERT_EQ(Scenes::I().Current(), "town");
        for (int page = 0; page < 8 && !Reach("Idle", 5); ++page) Back();  // season and news
        service->InviteTownsfolk();
    }
    static void Enrich()
    {
        UserData::GainSoulstone(50'000);
        UserData::GainFoD(50'000);
        UserData::GainGoldShard(2'000);
        UserData::GainDarkStudy(500);
        UserData::GainFreeRebirthPoss(2);
    }
    // By itself a walk seldom gets past the questions that stand before the dungeon.
    static void SendSomebodyDown()
    {
        if (Scenes::I().Current() != "town") return;
        for (int press = 0; press < 12 && !Walker::Reaches(Find("missions")); ++press) Back();
        const auto chara = std::make_shared<StoredCharaData>();
        chara->Init("Agnes", "JB000001", "", "", "");
        UserData::AddNewChara(chara);
        ControllerTown::Instance()->OnClickSelectChara(chara);
        ASSERT_TRUE(ReachScene("main"));
    }
    void FailRequests(int count)
    {
        service->Local()->Do([=](GameServer &server) { server.FailNext = count; });
    }
    void Walk(Walker &walker, int steps)
    {
        for (int step = 0; step < steps && !hasQuit; ++step) {
            if (GetParam().ServerFails && walker.Draw(10) == 0) FailRequests(1 + walker.Draw(3));
            // A failing server and a made-up gift code are told of as errors: one more dialog to answer.
            const bool isExcused = walker.Step() || Question().contains("TWN-GFT-001")
                                || (GetParam().ServerFails && !Question().isEmpty());
            ASSERT_TRUE(isExcused && !HasFailure()) << walker.Trail();
            ASSERT_GE(
                std::min({UserData::CurrentSoulstone(), UserData::FoD().Current(), UserData::GoldenShard().Current()}),
                0)
                << walker.Trail();
        }
    }

    bool hasQuit = false;
};

TEST_P(RandomPlay, NeverFailsNeverSticksAndAlwaysLoadsItsSave)
{
    constexpr double Day = 24 * 60 * 60;
    const int steps =
        qEnvironmentVariableIsSet("CINDERVAULTS_WALK") ? qEnvironmentVariableIntValue("CINDERVAULTS_WALK") : 120;
    Walker walker(GetParam().Seed + 10 * GTEST_FLAG_GET(random_seed));
    walker.Avoids = EndsThePlay;
    ASSERT_NO_FATAL_FAILURE(Play());
    for (const double pause : {Day, 6 * Day}) {
        ASSERT_NO_FATAL_FAILURE(EnterTown());
        if (GetParam().Rich) Enrich();
        ASSERT_NO_FATAL_FAILURE(Walk(walker, steps));
        utc += pause;
        ASSERT_NO_FATAL_FAILURE(SendSomebodyDown());
        ASSERT_NO_FATAL_FAILURE(Walk(walker, steps));

        const QString player = UserData::UserID();
        UserData::SaveData();
        Behaviour::TellQuit();  // wherever the walk has ended
        const double stones = UserData::CurrentSoulstone();
        const qsizetype adventurers = UserData::ThisData()->Charas.size();
        ASSERT_NO_FATAL_FAILURE(Play());
        ASSERT_EQ(UserData::UserID(), player);
        EXPECT_EQ(UserData::CurrentSoulstone(), stones) << walker.Trail();
        EXPECT_EQ(UserData::ThisData()->Charas.size(), adventurers);
        for (int step = 0; step < steps / 10 && Scenes::I().Current() == "title"; ++step)
            ASSERT_NO_FATAL_FAILURE(Walk(walker, 1));
    }
}

INSTANTIATE_TEST_SUITE_P(
    FromSeeds, RandomPlay, testing::Values(Evening{1, false, false}, Evening{2, true, false}, Evening{3, true, true}));

}  // namespace
