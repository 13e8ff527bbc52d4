#include "CC.h"
#include "DictPages.h"
#include "ExDropdownManager.h"
#include "InputTextConfirmManager.h"
#include "L.h"
#include "RankedTown.h"
#include "S.h"
#include "SampleData.h"
#include "TaggedText.h"
#include "Townsman.h"
#include "UserReport.h"
#include <QDirIterator>

using testing::HasSubstr;

class Rankings : public RankedTown {
protected:
    void TearDown() override
    {
        ReportService::Fails = false;
        RankedTown::TearDown();
    }
    void Store(const QString &who, const QString &json, qint64 score, const QString &category = "Score-v1.0.0")
    {
        Townsman player;
        player.ID = who;
        SampleData::Put(*service->Local(), "cv1", {player.Entry(category, S::DoZip(json), score)});
    }
    static void Report(const QString &reason)
    {
        Tap("viewer/report");
        Answer(true);
        InputTextConfirmManager::Instance()->IPFBody->SetText(reason);
        Tap("input/ok");
        Settle();
    }
    qsizetype Reports() const
    {
        return QDir(folder.filePath("reports")).entryList(QDir::Dirs | QDir::NoDotAndDotDot).size();
    }
};

TEST_F(Rankings, ANewPlayerFindsTownsfolkInEveryCategory)
{
    Arrive();
    const QByteArray profile = Json::Write(Save());
    InviteTownsfolk();
    EXPECT_EQ(Json::Write(Save()), profile) << "their making leaves the player's profile alone";
    InviteTownsfolk();
    UserData::SetClearedFloorMax(5);
    Visit("rankings");
    EXPECT_EQ(Rows().size(), Townsman::All().size());
    Photograph("ranking");

    Tap("rankingPanel/category");
    Photograph("ranking-categories");
    const ExDD2::Records categories = ExDD2::UnselectedList();
    Tap("list/close");
    EXPECT_GE(categories.size(), 6 + 1 + 14 + 1);
    EXPECT_EQ(categories.last()->OpenKey, "@Score-v1.0.0.league.founders");
    for (const auto &category : categories) {
        SCOPED_TRACE(category->OpenKey.toStdString());
        EXPECT_NE(category->DispName, "");
        RankingManager::Instance()->OnSelectCategory(category->OpenKey, category->DispName);
        Settle();
        ASSERT_FALSE(Rows().isEmpty());
        EXPECT_THAT(Rows().first()->LblName->ReadText().toStdString(), HasSubstr("(townsfolk)"));
        if (category->OpenKey == "ClearRate") Photograph("ranking-clear-rate");
    }
    Back();
    EXPECT_FALSE(Shows("rankingPanel"));
}

TEST_F(Rankings, ARowOpensTheViewerFromWhichItIsReportedOnce)
{
    Arrive();
    InviteTownsfolk();
    Visit("rankings");
    Tap("rank1");
    EXPECT_THAT(Read("viewer/name"), HasSubstr("Lady Orla"));
    EXPECT_GE(Find("viewer/skills")->childItems().size(), 3);
    for (const auto &skill : Find("viewer/skills")->findChildren<GridUsableSkillRow *>())
        EXPECT_NE(skill->LblName->ReadText(), "");
    Photograph("ranking-viewer");

    Report("");
    ReportService::Fails = true;
    Report("rude");
    EXPECT_EQ(Reports(), 0);
    ReportService::Fails = false;
    service->Local()->Do([](GameServer &core) { core.FailNext = 1; });
    Report("rude");
    EXPECT_EQ(Reports(), 0) << "the operators didn't get it";
    service->Local()->Do([](GameServer &core) { core.Listening = true; });
    Report("rude");
    EXPECT_EQ(Reports(), 1);
    service->Local()->Do([](GameServer &core) {
        ASSERT_FALSE(core.Heard.isEmpty());
        const QByteArray log = core.Heard.last().Text;
        EXPECT_TRUE(log.contains("log.add") && log.contains("rude") && log.contains("Score-v1.0.0:TF000025"));
    });
    QByteArray written;
    for (QDirIterator files(folder.filePath("reports"), QDir::Files, QDirIterator::Subdirectories); files.hasNext();)
        if (QFile file(files.next()); file.open(QIODevice::ReadOnly)) written += file.readAll();
    EXPECT_TRUE(written.contains("[Ranking Report] rude") && written.contains("Score-v1.0.0:TF000025"));

    Tap("viewer/report");
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_DATA_MOVE_DELAY"));
    Answer(true);
    UserData::SetRetakeTime("report", -1);
    Tap("viewer/report");
    EXPECT_EQ(Question() + Message(), "");
    Back();
    EXPECT_TRUE(!Shows("viewer") && Shows("rankingPanel"));
}

TEST_F(Rankings, AScreenThatTheHeaderLedAwayFromOpensWithoutTheSheetThatLayOnIt)
{
    InviteTownsfolk();
    UserData::SetClearedFloorMax(30);  // opens the map
    Arrive();
    const auto enterShop = [] {
        Visit("shop");
        Tap(ExDropdownManager::Instance()->Grid->GridRows.first());
    };
    const std::tuple<std::function<void()>, const char *, const char *> sheets[] = {
        {enterShop, "shopPanel/price", "purchase"},
        {[] { Tap("newAdventurer"); }, "creationPanel/dungeon dungeonCell/about", "dungeonWindow"},
        {[] { Visit("rankings"); }, "rank1", "viewer"},
    };
    for (const auto &[enter, opener, sheet] : sheets) {
        SCOPED_TRACE(sheet);
        enter();
        for (const QString &step : QString(opener).split(' ')) Tap(Find(step));
        ASSERT_TRUE(Shows(sheet));
        Tap("menu");
        Tap("adventureLog");
        Tap("logPanel/close");
        enter();
        EXPECT_FALSE(Shows(sheet));
        Back();
    }
}

TEST_F(Rankings, AFinishedRunIsAGreenRowInTotalJobAndSeason)
{
    InviteTownsfolk();
    Chara().ThisDungeonTypes = int(Masters::GetByID("DG000001")->Order());
    MeetEnemy();
    Chara().CurrentScore = 260'000;
    Enter("SelectPAct");
    Die();
    EXPECT_FALSE(Shows("result"));
    CloseRun();
    Visit("rankings");
    ASSERT_TRUE(OwnRow());
    EXPECT_EQ(OwnRow()->LblRank->Text(), "3");
    EXPECT_THAT(OwnRow()->LblName->ReadText().toStdString(), HasSubstr(L::S("MasterName-DG000001").toStdString()));
    Photograph("ranking-own");
    Tap("leaderboard");
    EXPECT_THAT(Message().toStdString(), HasSubstr(L::S("WORD_TOTAL_RANKING").toStdString() + "  <color=#FD6>260,000"));
    Photograph("ranking-leaderboard");
    Answer(true);

    Choose("Gravedigger");
    EXPECT_EQ(Rows().size(), 3);
    EXPECT_TRUE(OwnRow());
    Back();
    Visit("season");
    Tap("seasonPanel/ranking");
    ASSERT_TRUE(OwnRow());
    EXPECT_EQ(OwnRow()->ThisData->ScoreKey, "Score-v1.0.0.Season.SE000001");
}

TEST_F(Rankings, NothingThatOthersStoreSpoilsTheList)
{
    Store("tags",
        R"({"DispName":"<size=48>{0}\n)" + QString(5000, 'W') + R"(","JobID":"gone","DispImage":"../x","Score":1e300,
        "Comment":"<color=#F00>red","DungeonOrder":-7,"Skills":[null,{"SkillID":"gone"},{"SkillID":"JB000001"},
        {"SkillID":"SK000001","SkillModID":"JB000001","States":[null],"LastCooldown":9,"SkillLevelPlus":2147483647}]})",
        900);
    Store("bomb", R"({"DispName":")" + QString(8 << 20, 'x') + R"("})", 800);
    Store("deep", QString(30'000, '['), 700);
    Store("broken", "{", 600);
    Store("nothing", "null", 500);
    Store("honest", R"({"DispName":"Ann","JobID":"JB000002","Score":300})", 300);
    Store("zero", R"({"DispName":"Zed"})", 0);
    Arrive();
    Visit("rankings");
    ASSERT_EQ(Rows().size(), 2);
    EXPECT_EQ(Rows()[1]->LblRank->Text(), "2");
    EXPECT_THAT(Rows()[0]->LblName->ReadText().toStdString(), HasSubstr("size=48>{0} W"));
    Photograph("ranking-hostile");
    Tap("rank1");
    EXPECT_LT(Read("viewer/name").size(), 60u);
    EXPECT_THAT(Read("viewer/words"), HasSubstr("color=#F00>red"));
    EXPECT_EQ(Find("viewer/skills")->childItems().size(), 1);
}

TEST_F(Rankings, APlayerWithoutNameOrAvatarStandsInTheClearRates)
{
    Store("ann", R"({"avatar":"gone"})", 3, "clearrate4");
    Arrive();
    Visit("rankings");
    Choose(L::S("WORD_CLEAR_RATE"));
    ASSERT_EQ(Rows().size(), 1);
    EXPECT_THAT(Rows()[0]->LblName->ReadText().toStdString(), testing::MatchesRegex("No Name [0-9]+\\.[0-9][0-9]%"));
    EXPECT_EQ(Rows()[0]->ThisData->ThisRank->JobID, "JB000001");
    Tap("rank1");
    EXPECT_FALSE(Shows("viewer"));
}

TEST_F(Rankings, TheScreenSaysWhyItIsEmptyAndDropsALateAnswer)
{
    Store("ann", R"({"DispName":"Ann"})", 3);
    Arrive();
    service->Local()->Do([](GameServer &server) { server.FailNext = 1; });
    Visit("rankings");
    EXPECT_EQ(Read("rankingPanel/status"), L::S("LB-Ranking-Failed").toStdString());

    Http::AnswerDelay = 5;
    RankingManager::Instance()->OpenRanking();
    Settle();
    EXPECT_EQ(Read("rankingPanel/status"), L::S("LB-Ranking-Loading").toStdString());
    Http::AnswerDelay = 0;
    RankingManager::Instance()->OnOpeningVersusRanking();
    Stage::I().Step(400);
    EXPECT_TRUE(Rows().isEmpty());
    EXPECT_EQ(Read("rankingPanel/status"), L::S("LB-Ranking-Empty").toStdString());
    Photograph("ranking-empty");
}

TEST_F(Rankings, ACategoryThatCannotBeFetchedDoesNotShowTheRowsOfTheOneBefore)
{
    Store("ann", R"({"DispName":"Ann"})", 3);
    Arrive();
    Visit("rankings");
    ASSERT_EQ(Rows().size(), 1);
    service->Local()->Do([](GameServer &server) { server.FailNext = 1; });
    Choose(L::S("WORD_RECENT_DEAD"));
    EXPECT_EQ(Read("rankingPanel/status"), L::S("LB-Ranking-Failed").toStdString());
    EXPECT_TRUE(Rows().isEmpty());
}

TEST_F(Rankings, TheyStayShutOutsideTheirPeriodAndOffline)
{
    Arrive();
    const QString end = std::exchange(DeployManager::Values.RankingEnd, "2001-01-01T00:00:00Z");
    Visit("rankings");
    EXPECT_FALSE(Shows("rankingPanel"));
    DeployManager::Values.RankingEnd = end;
    Machine::I().Reachable = [] { return false; };
    Visit("rankings");
    EXPECT_FALSE(Shows("rankingPanel"));
    EXPECT_FALSE(UserData::HasStrKey("AbtRanking"));
}

TEST_F(Rankings, SeasonLeagueAndVersusLeadToTheirRankingsInBothLanguages)
{
    UserData::SetClearedFloorMax(5);
    for (const QString language : {"Japanese", "English"}) {
        GameLanguage::Choose(language);
        LangManager().InitLang();
        Arrive();
        InviteTownsfolk();
        for (const auto &[door, panel, key] : {std::tuple{"season", "seasonPanel", "Season.SE000001"},
                 {"league", "leaguePanel", "league.standing"}, {"versus", "versusHomePanel", "Versus.Result"}}) {
            Visit(door);
            ASSERT_TRUE(Shows(panel)) << panel;
            Photograph(door + ("-" + language));
            Tap(Find(panel + QString("/ranking")));
            EXPECT_EQ(RankingManager::SelectedListKey, key);
            EXPECT_FALSE(Rows().isEmpty());
            Photograph("ranking-" + language);
            Back();
        }
        Visit("versus");
        Tap("prepare");
        Tap("switch");
        EXPECT_TRUE(Shows("lasting"));
        Photograph("versus-steps-" + language);
        Back();
        EXPECT_FALSE(Shows("versusPanel"));
    }
}

TEST_F(Rankings, ASeasonThatHasNotBegunSaysSoAndALeagueNeedsFiveFloors)
{
    Arrive();
    Visit("season");
    EXPECT_TRUE(Shows("seasonPanel/banner"));
    EXPECT_EQ(Message(), "");
    Back();
    Masters::GetByID("SE000001")->SetCell("Enable", "SP000003");
    ServerTimeManager::SetServerStartTime(*DateTime::Parse("2026/06/01 05:00:00"));
    ControllerTown::Instance()->OnClickSeasonEvent();
    Settle();
    EXPECT_EQ(Message(), "The Long Wake begins on 2027-01-01 05:00:00Z (Japan time).");
    Back();
    EXPECT_EQ(Message(), "");
    EXPECT_TRUE(Shows("seasonPanel"));
    Back();
    EXPECT_FALSE(Shows("seasonPanel"));
    ControllerTown::Instance()->OnClickLeague();
    Settle();
    EXPECT_FALSE(Shows("leaguePanel"));
}

TEST_F(Rankings, TheLastRunChangesNoSkillInTheTown)
{
    const auto told = [] {
        QStringList texts{DictPages::Skill(*Masters::GetByID("SK000011"))};
        for (const auto &row : Find("viewer/skills")->findChildren<GridUsableSkillRow *>())
            texts.append(row->ThisData->Skill->SkillDetailText(true));
        return texts;
    };
    Hero().AddFoodParam("Successor", 1);
    Hero().SetCurrentParamList();
    Chara().CurrentRoom->SetRoomState(int(Masters::GetOneByKey("roomstate", "ParamKey", "RoomQuake")->Order()));
    Enter("SelectRoom");
    const QString inTheQuake = DictPages::Skill(*Masters::GetByID("SK000011"));
    Arrive();
    InviteTownsfolk();
    Visit("rankings");
    Tap("rank1");
    const QStringList afterwards = told();
    Run::CurrentChara.reset();
    EXPECT_EQ(afterwards, told());
    EXPECT_NE(afterwards.first(), inTheQuake);
}

// What runs and what has ended, at the days on which that changes.
TEST_F(Rankings, EachYearHasALeagueAndTheResultsOfTheLastOne)
{
    UserData::SetClearedFloorMax(5);
    const auto leagues = [](const char *day) {
        FreshMachine::Utc = DateTime::Parse(day)->AddHours(-9).ToUnix();  // from Japan time
        Arrive();
        Visit("rankings");
        Tap("rankingPanel/category");
        QStringList names;
        for (const auto &row : ExDD2::Instance()->CurrentList)
            if (row->OpenKey.contains("league.standing")) names.append(TaggedText::Read(row->DispName).Plain.right(4));
        return names.join(' ').toStdString();
    };
    EXPECT_EQ(leagues("2026/12/27 12:00:00"), "2026");
    EXPECT_EQ(leagues("2026/12/31 06:00:00"), "2026");
    EXPECT_EQ(leagues("2027/01/01 06:00:00"), "2027 2026");
    EXPECT_EQ(leagues("2027/12/31 06:00:00"), "2027");
    EXPECT_EQ(leagues("2029/06/01 06:00:00"), "2029 2028");
    EXPECT_EQ(leagues("2036/06/01 06:00:00"), "2036 2035");
}

TEST_F(Rankings, TheTownsfolkWanderAtTheirLevelsWithSkillsAndEquipment)
{
    Arrive();
    InviteTownsfolk();
    QList<int> levels;
    DUVManager::S()->GetHighScore(Chara().RoamerScoreCategoryKey(), UserData::UserID(), UserData::UserPS(),
        [&](const QList<DUVService::DUVRankingData> &entries) {
            for (const auto &entry : entries) {
                const auto wanderer = StoredCharaData::OfAnotherPlayer(entry.body);
                ASSERT_TRUE(wanderer);
                const StoredBattlerData &fighter = *wanderer->CharaBattler;
                EXPECT_TRUE(fighter.HP() > 0 && fighter.Equips.size() == 3 && fighter.Skills.size() >= 3);
                levels.append(fighter.Level());
            }
        });
    Settle();
    EXPECT_EQ(levels.size(), Townsman::All().size());
    EXPECT_TRUE(levels.contains(1) && levels.contains(61));
}

TEST_F(Rankings, ACachedAnswerServesAtOnceUntilItsTimeOrTheNextTown)
{
    Arrive();
    QByteArray got;
    const auto ask = [&] {
        got.clear();
        CC::S()->UseCache(
            "k", [&](const QByteArray &bytes) { got = bytes; }, [&] { got = "miss"; });
        const QByteArray atOnce = got;
        Stage::I().Step(2);
        return atOnce + '/' + got;
    };
    CC::S()->StoreCache("k", "old", ServerTimeManager::Now().AddSeconds(-1));
    EXPECT_EQ(ask(), "/miss");
    CC::S()->StoreCache("k", "new", ServerTimeManager::Now().AddDays(1));
    EXPECT_EQ(ask(), "new/new");
    Arrive();
    EXPECT_EQ(ask(), "/miss");
}
