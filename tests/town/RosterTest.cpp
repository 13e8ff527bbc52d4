#include "ArrivedTown.h"
#include "GridNewSelectCharaRow.h"
#include "L.h"
#include "Label.h"
#include "Run.h"
#include <QRegularExpression>

class RosterTest : public ArrivedTown {
protected:
    void SetUp() override
    {
        ArrivedTown::SetUp();
        UserData::FinishedTutorial(1);
        Arrive();
    }
    void TearDown() override
    {
        Run::CurrentChara.reset();
        ArrivedTown::TearDown();
    }
    static std::shared_ptr<StoredCharaData> Hire(const char *name)
    {
        const auto chara = std::make_shared<StoredCharaData>();
        chara->Init(name, "JB000001", "", "", "");
        chara->ThisScoreVersion = DeployManager::Values.ScoreKey;
        UserData::AddNewChara(chara);
        Redraw();
        return chara;
    }
    static void Redraw()
    {
        ControllerTown::Instance()->OpenSelectChara();
        Settle();
    }
    static QString Read(const char *label) { return qobject_cast<Label *>(Find(label))->ReadText(); }
};

TEST_F(RosterTest, AnAdventurerGoesDownAgainAfterAQuestion)
{
    const auto agnes = Hire("Agnes");
    agnes->CurrentFloor = 12;
    Redraw();
    EXPECT_TRUE(Read("adventurer/whereabouts").endsWith(" 12F"));
    Tap("adventurer/name");
    EXPECT_TRUE(Question().contains("Agnes") && Question().contains(" 12F")) << Question().toStdString();
    Answer(false);
    Stage::I().Step(90);
    EXPECT_FALSE(Run::CurrentChara);

    Tap("adventurer/resume");
    Answer(true);
    ASSERT_TRUE(Stage::I().StepUntil([] { return bool(Run::CurrentChara); }, 5));
    EXPECT_EQ(Run::CurrentChara, agnes);
}

TEST_F(RosterTest, WhoHasDiedIsNotSentDownButSeenOff)
{
    const auto agnes = Hire("Agnes");
    agnes->CharaBattler->SetHP(0);
    Redraw();
    const QString offer = Find("adventurer/resume")->property("text").toString();
    EXPECT_EQ(offer, L::S("LB-Town-SeeEnd"));
    Tap("adventurer/resume");
    EXPECT_TRUE(Question().startsWith("Agnes is dead.")) << Question().toStdString();
    Answer(true);
    ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("closeRun"); }, 20)) << "the end of the run";
    EXPECT_TRUE(agnes->CharaBattler->IsDead());
}

TEST_F(RosterTest, AFullRosterHasNoEmptySlotUntilOneIsStruckOut)
{
    for (const char *name : {"Agnes", "Bram", "Cecily"}) {
        EXPECT_TRUE(Shows("newAdventurer"));
        Hire(name);
    }
    EXPECT_FALSE(Shows("newAdventurer"));
    Photograph("home-full");
    Tap("adventurer/delete");
    EXPECT_TRUE(Question().contains("Cecily")) << "who is struck out";
    Answer(false);
    EXPECT_EQ(Save().Charas.size(), 3);

    Tap("adventurer/delete");
    Answer(true);
    Settle();
    ASSERT_EQ(Save().Charas.size(), 2);
    EXPECT_EQ(Read("adventurer/name"), "Bram");
    EXPECT_TRUE(Shows("newAdventurer"));
}

TEST_F(RosterTest, AQuickHandStrikesNobodyOut)
{
    Hire("Agnes");
    Stage::I().Tap(Find("adventurer/delete"));
    ASSERT_FALSE(Question().isEmpty());
    const QPointF yes = Stage::I().MiddleOf(Find("confirm/ok"));
    for (int taps = 0; taps < 4; ++taps) Stage::I().Tap(yes), Stage::I().Step(15);
    EXPECT_FALSE(Question().isEmpty());
    EXPECT_EQ(Save().Charas.size(), 1);
}

TEST_F(RosterTest, ARunThatDoesNotCountAsUsualIsMarked)
{
    const auto agnes = Hire("Agnes");
    const std::pair<QString, const char *> cases[] = {
        {DeployManager::Values.ScoreKey, ""}, {DeployManager::Values.VersusScoreKey, "Versus"}, {"Score-v0", "Old"}};
    for (const auto &[version, mark] : cases) {
        agnes->ThisScoreVersion = version;
        Redraw();
        EXPECT_EQ(SceneObject::GetInChildren<GridNewSelectCharaRow>(Find("roster"))
                      ->LblState->Body.remove(QRegularExpression("<[^>]*>")),
            mark);
    }
}
