#include "BattleSettlement.h"
#include "FullDisk.h"
#include "Label.h"
#include "LiveRun.h"
#include "ToastManager.h"

// What the header tells while a run goes on.
class HeaderMarks : public LiveRun {
protected:
    void TearDown() override
    {
        UserData::SaveFailed = false;
        LiveRun::TearDown();
    }
    static void EnterFight()
    {
        MeetEnemy();
        Scenes::I().Load("main");
        ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("experience") && Shows("place"); }));
        Stage::I().Step(400);
    }
    static QString TextOf(const char *label) { return qobject_cast<Label *>(Find(label))->Text(); }
};

TEST_F(HeaderMarks, AFailedSaveShowsInDungeonAndTown)
{
    EnterFight();
    EXPECT_FALSE(Shows("saveFailed"));
    {
        const FullDisk full(0);
        UserData::SaveDataImmediately();
    }
    Settle();
    Tap("saveFailed");
    EXPECT_EQ(Message(), L::S("DC-Header-SaveFailed"));
    Answer(true);
    Scenes::I().Load("town");
    ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("town"); }));
    EXPECT_TRUE(Shows("saveFailed"));
}

TEST_F(HeaderMarks, AnAdventurerTooWeakForTheFloorIsWarned)
{
    EnterFight();
    EXPECT_FALSE(Shows("inexperienced"));
    Hero().SetLevel(11);
    Chara().CurrentFloor = 40;
    UserData::SaveFailed = true;
    Main().SetHeaderValue();
    Settle();
    Photograph("header-warnings");
    EXPECT_TRUE(Shows("frail"));
    Tap("inexperienced");
    EXPECT_EQ(Message(), L::S("DC-Header-Inexperienced"));
    Answer(true);
    ToastManager::AddBody("HP -7, Shield -7");
    Stage::I().Step(20);
    Stage::I().Tap(Find("frail"));
    EXPECT_EQ(Message(), L::S("DC-Header-Frail")) << "a short toast doesn't cover it";
}

TEST_F(HeaderMarks, TheGravestWarningSaysItsNameBesideAShortToast)
{
    EnterFight();
    Hero().SetLevel(11);
    Chara().CurrentFloor = 40;
    Main().SetHeaderValue();
    ToastManager::AddBody("HP -7, Shield -7");
    Settle();
    const QQuickItem *mark = Find("frail"), *toast = ToastManager::Instance()->LblBody->parentItem();
    const auto *name = mark->findChild<Label *>();
    EXPECT_TRUE(name->isVisible());
    EXPECT_EQ(name->ReadText(), L::S("LB-Header-Frail"));
    EXPECT_LE(toast->mapToScene({toast->width(), 0}).x(), mark->mapToScene({}).x());
}

TEST_F(HeaderMarks, AnEscapeTakesItsTenthInPlainSight)
{
    Chara().CurrentScore = 500;
    EnterFight();
    BattleSettlement::RunawayBattleScreen();
    EXPECT_TRUE(TextOf("place").contains("450")) << TextOf("place").toStdString();
}

TEST_F(HeaderMarks, ItsMenuSavesByHand)
{
    EnterFight();
    Tap("menu");
    Tap("menuSave");
    ASSERT_TRUE(Stage::I().StepUntil([] { return !Message().isEmpty(); }, 10));
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_FINISH_SYNC_MANUALLY"));
    Answer(true);
    Photograph("run-menu");
}
