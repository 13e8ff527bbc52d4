#include "L.h"
#include "RankedTown.h"
#include "ToastManager.h"

// What reaches the game's service when a run ends, and what others meet of it later.
class RunEnd : public RankedTown {
protected:
    static QString Version() { return DeployManager::Values.ScoreKey; }

    static void Fall(const char *dungeon, int floor)
    {
        Chara().ThisDungeonTypes = int(Masters::GetByID(dungeon)->Order());
        Chara().CurrentFloor = floor;
        Chara().CurrentScore = 4321.9;
        Hero().SetHP(0);
        Enter("GameOver");
    }
    static std::optional<qint64> OwnScore(const QString &category)
    {
        std::optional<qint64> score;
        bool answered = false;
        DUVManager::S()->GetHighScore(
            category, UserData::UserID(), UserData::UserPS(),
            [&](const QList<DUVService::DUVRankingData> &entries) {
                for (const auto &entry : entries)
                    if (entry.poster == UserData::UserID()) score = entry.score;
                answered = true;
            },
            [&](const QString &) { answered = true; });
        EXPECT_TRUE(Stage::I().StepUntil([&] { return answered; }));
        return score;
    }
    static void CloseUnasked()
    {
        Tap("closeRun");
        ASSERT_FALSE(Shows("wordsSend"));
        AwaitTown();
    }
    static bool Told(const char *key) { return ToastManager::Instance()->LblBody->Text() == L::S(key); }
    // Those that hold an entry of the player: "total", "versus", or what follows the version.
    static QStringList Rankings()
    {
        QStringList found;
        if (OwnScore(Version())) found.append("total");
        if (OwnScore(DeployManager::Values.VersusScoreKey)) found.append("versus");
        for (const QString name : {"Roamer", "Recent", "JB000001", "JB000101", "jail", "DGCP0001", "league.standing",
                 "Season.SE000001", "Result"})
            if (OwnScore(Version() + "." + name)) found.append(name);
        return found;
    }
};

TEST_F(RunEnd, WithoutTheServiceNobodyIsAskedForLastWords)
{
    Fall("DG000000", 3);
    service.reset();
    CloseUnasked();
    EXPECT_TRUE(Told("DC-Err-CantScore-NoNetwork"));
    EXPECT_EQ(UserData::GetFreeValue("BestScore"), 4321.9);
}

struct Ending {
    const char *Name, *Job, *Dungeon;
    int Floor;
    const char *Rankings;
};
class RunEndings : public RunEnd, public testing::WithParamInterface<Ending> {};

TEST_P(RunEndings, GoToTheirRankings)
{
    UserData::SetFreeValue("ClearedFloorMax", 5);
    Chara().JobID = GetParam().Job;
    Fall(GetParam().Dungeon, GetParam().Floor);
    CloseRun();
    EXPECT_EQ(Rankings().join(' ').toStdString(), GetParam().Rankings);
    EXPECT_EQ(OwnScore(Version()), 4321);
}

INSTANTIATE_TEST_SUITE_P(, RunEndings,
    testing::Values(Ending{"Season", "JB000001", "DG000000", 10, "total Roamer Recent JB000001 Season.SE000001"},
        Ending{"DeepInTheLeague", "JB000001", "DG000002", 11, "total versus Roamer Recent JB000001 league.standing"},
        Ending{"Prisoner", "JB000101", "DG000000", 1, "total Roamer Recent jail Season.SE000001"},
        Ending{"PrisonerAmongItsKind", "JB000101", "DGCP0001", 1, "total Roamer Recent jail DGCP0001"}),
    [](const auto &info) { return info.param.Name; });

// Their scores are times.
TEST_F(RunEnd, AClockThatWasAYearAheadKeepsNobodyOutOfTheNewestDeaths)
{
    const QString id = UserData::UserID();
    DUVManager::S()->SetCredit(id, UserData::UserPS());
    const qint64 nextYear = ServerTimeManager::UnixTime(ServerTimeManager::Now().AddDays(365));
    const QStringList categories{Version() + ".Recent", Version() + ".Roamer", DeployManager::Values.VersusScoreKey};
    for (const QString &category : categories)
        DUVManager::S()->SetScore(id + '.' + category, id, UserData::UserPS(), category, "", nextYear, 0);
    ASSERT_TRUE(Stage::I().StepUntil([] { return !Http::Running(); }));
    for (const QString &category : categories) ASSERT_EQ(OwnScore(category), nextYear);
    Fall("DG000000", 11);
    CloseRun();
    for (const QString &category : categories) EXPECT_LT(OwnScore(category), nextYear) << category.toStdString();
}

TEST_F(RunEnd, LastWordsThatAreCancelledEndNothing)
{
    Fall("DG000000", 3);
    Tap("closeRun");
    Tap("wordsCancel");
    EXPECT_EQ(Save().Charas.size(), 1);
    EXPECT_TRUE(Shows("closeRun") && Rankings().isEmpty());
}

TEST_F(RunEnd, ARevivedRunIsInNoRankingButCountsAtHome)
{
    Chara().CanRegisterScore = false;
    Fall("DG000000", 11);
    CloseUnasked();
    EXPECT_TRUE(Told("DC-Err-CantScore-NoNetwork"));
    EXPECT_TRUE(Rankings().isEmpty());
    EXPECT_EQ(UserData::GetFreeValue("BestScore"), 4321.9);
}

TEST_F(RunEnd, WhoTakesNoPartIsInNoRanking)
{
    UserData::RemoveStrKey(UserData::KEY_USE_NETWORK);
    Fall("DG000000", 11);
    CloseUnasked();
    EXPECT_FALSE(Told("DC-Err-CantScore-NoNetwork")) << "they know";
    EXPECT_TRUE(Rankings().isEmpty());
    EXPECT_FALSE(OwnScore(DeployManager::Values.ClearRateScoreKey));
}

TEST_F(RunEnd, ARunOfAnOlderVersionIsInNoRanking)
{
    Chara().ThisScoreVersion = "Score-v0.9";
    Fall("DG000000", 11);
    CloseUnasked();
    EXPECT_TRUE(Rankings().isEmpty() && !OwnScore("Score-v0.9"));
}

TEST_F(RunEnd, TheFallenWanderWithTheirLastWordsAndMeetOnlyTheStronger)
{
    Hero().SetLevel(10);
    Fall("DG000000", 3);
    Tap("closeRun");
    Tap("lastWords");
    Stage::I().Type("It looked shallow");
    Tap("wordsSend");
    AwaitTown();
    for (const int level : {12, 13}) {
        Run::CurrentChara = std::make_shared<StoredCharaData>();
        Chara().Init("Bert", "JB000001", "", "", "");
        Hero().SetLevel(level);
        const auto room = Chara().ProgressRooms[0];
        room->ClearEvents(), room->RemoveAllStates(), room->Closed = false;
        room->AddEvent(Run::ROOM_TYPE_ROAMER, 0);
        Enter("SelectRoom");
        Tap("room1");
        ASSERT_TRUE(Reach("RoomEvent"));
        EXPECT_EQ(Main().LblEvent->Text().contains("It looked shallow"), level == 13);
        EXPECT_EQ(Chara().LastEncounterRoamerOpenKey, level == 13 ? UserData::UserID() : "");
    }
}
