#include "L.h"
#include "MainVersusManager.h"
#include "RankedTown.h"
#include "SampleData.h"
#include "ToastManager.h"

class Versus : public RankedTown {
protected:
    // The offer of floor 11 is accepted; in the town the copy goes down.
    void RegisterAndEnter()
    {
        Random::Seed(1);
        InviteTownsfolk();
        PublishNonsense();
        Chara().CurrentFloor = 11;
        Chara().InsertRecentEvent(Run::ROOM_TYPE_REGISTER_VERSUS);
        Enter("RoomEvent");
        Tap("answerYes");
        ASSERT_EQ(Save().Charas.size(), 2);
        Arrive();
        SendCopyDown();
    }
    // By so many that a draw among all entries would miss the townsfolk.
    void PublishNonsense()
    {
        QList<ServerRequest> requests;
        for (int i = 0; i < 80; ++i) {
            ServerRequest request;
            request.action = "score.max";
            request.poster = "stranger" + QString::number(i);
            request.category = DeployManager::Values.VersusScoreKey;
            request.id = request.poster + '.' + request.category;
            request.body = "nonsense";
            request.score = 1e15;
            requests.append(request);
        }
        SampleData::Put(*service->Local(), "cv1", requests);
    }
    static void SendCopyDown()
    {
        ASSERT_EQ(Save().Charas.first()->ThisScoreVersion, DeployManager::Values.VersusScoreKey);
        Tap("roster/adventurer");
        Answer(true);
        ASSERT_TRUE(Stage::I().StepUntil([] { return Scenes::I().Current() == "main"; }));
    }
    static void MeetOpponent()
    {
        ASSERT_TRUE(Reach("SelectRoom")) << State().toStdString();
        Stage::I().Step(300);
        if (!Message().isEmpty()) Answer(true);
        Tap("room1");
        if (State() == "SelectRoom" && Shows("room1")) Tap("room1");
        ASSERT_TRUE(Reach("RoomEvent")) << State().toStdString() << Message().toStdString();
        Settle();
        EXPECT_NE(Chara().LastEncounterRoamerOpenKey, UserData::UserID()) << "one's own copy stands in the list, too";
        Tap("answerNo");
        ASSERT_TRUE(Reach("SelectPAct")) << State().toStdString();
        Settle();
    }
    static void Win()
    {
        for (int turn = 0; turn < 50 && State() == "SelectPAct"; ++turn) {
            Hero().SetMaxHP(1e6), Hero().SetHP(1e6), Foe().SetHP(0);
            TapSkill();
            Stage::I().StepUntil([] {
                return (State() == "SelectPAct" && Run::WaitOperation) || State() == "SelectRoom"
                    || State() == "RoomEvent";
            });
        }
    }
};

TEST_F(Versus, ACopyBeatsATownsmanFallsAndStandsInTheRanking)
{
    ASSERT_NO_FATAL_FAILURE(RegisterAndEnter());
    ASSERT_NO_FATAL_FAILURE(MeetOpponent());
    EXPECT_TRUE(Foe().ByName.endsWith("(townsfolk)")) << Foe().ByName.toStdString();
    Photograph("versus-fight");
    UserData::AddMainMissions();
    const double slain = Save().Missions.Values["MS000102"];
    Win();
    EXPECT_EQ(Chara().CurrentFloor, 2);
    EXPECT_EQ(Save().Missions.Values["MS000102"], slain + 1) << "the page of rewards promises it";
    ASSERT_NO_FATAL_FAILURE(MeetOpponent());
    Die();
    EXPECT_FALSE(Shows("revive"));
    Photograph("versus-end");

    Tap("result");
    EXPECT_EQ(Read("verdict"), "Lost");
    Photograph("versus-result");
    Tap("versusResult/share");
    const QString picture = Machine::I().Data.filePath("shared.png");
    EXPECT_EQ(Machine::I().Clipboard(), L::S("LB-Versus-Share"));
    EXPECT_TRUE(ToastManager::Instance()->LblBody->Text().contains(picture));
    EXPECT_FALSE(QImage(picture).isNull());
    Photograph("versus-shared");
    Tap("write");
    Tap("commentWindow/words");
    Stage::I().Type("close");
    Tap("keep");
    EXPECT_FALSE(Shows("commentWindow"));
    Tap("write");
    EXPECT_EQ(qobject_cast<TextField *>(Find("commentWindow/words"))->Text(), "close");
    Back();
    Back();
    CloseRun();
    EXPECT_EQ(Save().Charas.size(), 1);
    Visit("versus");
    Tap("versusHomePanel/ranking");
    EXPECT_TRUE(OwnRow());
}

TEST_F(Versus, ACopyThatIsGivenUpBeforeItsMatchHasNoResult)
{
    ASSERT_NO_FATAL_FAILURE(RegisterAndEnter());
    ASSERT_TRUE(Reach("SelectRoom"));
    Settle();
    while (!Message().isEmpty()) Answer(true);
    Tap("menu");
    Tap("menuGiveUp");
    Answer(true);
    ASSERT_TRUE(Reach("GameOver"));
    Settle();
    EXPECT_TRUE(Shows("closeRun"));
    EXPECT_FALSE(Shows("result"));
}

TEST_F(Versus, ACopyThatWentHomeDeadStillFinishesItsRun)
{
    ASSERT_NO_FATAL_FAILURE(RegisterAndEnter());
    ASSERT_NO_FATAL_FAILURE(MeetOpponent());
    Chara().CurrentScore = 50;
    Die();
    Tap("result");
    Tap("toTown");
    AwaitTown();
    EXPECT_FALSE(ControllerTown::AutoOpenVersusHome);
    SendCopyDown();
    ASSERT_TRUE(Reach("GameOver")) << State().toStdString();
    Settle();
    CloseRun();
    EXPECT_EQ(Save().Charas.size(), 1);
    Visit("versus");
    Tap("versusHomePanel/ranking");
    EXPECT_TRUE(OwnRow());
}

TEST_F(Versus, AMatchIsWonOnlyByOneWhoOutlivesTheEnemy)
{
    EXPECT_FALSE(MainVersusManager::VersusBattleIsFinish() || MainVersusManager::VersusBattleWin()) << "no enemy";
    MeetEnemy();
    for (const auto &[own, foe, over, won] :
        {std::tuple{1, 1, false, false}, {1, 0, true, true}, {0, 1, true, false}, {0, 0, true, false}}) {
        Hero().SetHP(own);
        Foe().SetHP(foe);
        EXPECT_EQ(MainVersusManager::VersusBattleIsFinish(), over);
        EXPECT_EQ(MainVersusManager::VersusBattleWin(), won);
        EXPECT_EQ(MainVersusManager::VersusBattleResultColor(), won ? Qt::white : Qt::red);
    }
}
