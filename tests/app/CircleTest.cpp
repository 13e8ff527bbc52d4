/*
 * Drives the started game through its screens, once by taps like a new player and once by the mode
 * in which it plays by itself. Both tests begin with Start and wait for a scene before they go on.
 * The automatic mode and the time scale are static, so they would outlast a test; TearDown resets
 * them even when an assertion has ended it early.
 */
#include "BrackwellInitializer.h"
#include "PrefabDialogManager.h"
#include "Random.h"
#include "StartedGame.h"
#include "StoredCharaData.h"
#include "StoredUserData2.h"

// From an empty folder into the dungeon, back to the town, and down again.
class CircleTest : public StartedGame {
protected:
    void SetUp() override
    {
        StartedGame::SetUp();
        Random::Seed(7);
    }
    void TearDown() override
    {
        BrackwellInitializer::UseAutoTest = false;
        StartedGame::TearDown();
        ServerTimeManager::ResetTotalTimeScale();
    }
    static double Runs() { return UserData::GetAnalyticsValue(UserData::ANALYTICS_KEY::PLAYNUM); }
};

TEST_F(CircleTest, ANewPlayerFightsWithinTenTapsAfterTheTitle)
{
    KnowTheGame();
    Start();
    ArriveAtTitle();
    Tap("start");
    ASSERT_TRUE(ReachScene("town"));

    // Each turn first looks for the goal and otherwise makes one move, so the tenth is the last
    // one allowed.
    for (int taps = 0; !Reach("SelectPAct", 5); ++taps) {
        ASSERT_LT(taps, 10) << State().toStdString();
        if (!(Question() + Message()).isEmpty()) {
            Answer(true);
        } else if (PrefabDialogManager::IsOpen()) {
            Back();
        } else {
            QQuickItem *next = nullptr;
            // The first of these names that is found gets the tap, so a choice about equipment or
            // skills is settled before the next room is entered.
            for (const char *name :
                {"creationPanel/go", "newAdventurer", "answerNo", "keepEquip", "keepSkill", "room1"})
                if (!next) next = Find(name);
            ASSERT_TRUE(next) << State().toStdString();
            StageTest::Tap(next);
        }
    }
}

TEST_F(CircleTest, TheGameThatPlaysByItselfBuriesOneAdventurerAfterAnother)
{
    // Set before the start: from here on nobody taps, and the game has to reach the town and the
    // dungeon alone.
    BrackwellInitializer::UseAutoTest = true;
    Start();
    ASSERT_TRUE(ReachScene("town"));
    ServerTimeManager::ResetTotalTimeScale();
    ASSERT_TRUE(Stage::I().StepUntil([] { return Runs() == 3; }, 20'000)) << State().toStdString();
    ASSERT_TRUE(ReachScene("town"));
    // Switched off in town, so that no fourth run begins while the news is being closed.
    BrackwellInitializer::UseAutoTest = false;
    for (int pages = 0; !Reach("Idle"); ++pages) {  // a deep last run has earned pages of news
        ASSERT_TRUE(pages < 5 && PrefabDialogManager::IsOpen()) << State().toStdString();
        Back();
    }

    // A second start, now by hand: the three runs must still be counted after it.
    Start();
    ArriveAtTitle();
    Tap("start");
    ASSERT_TRUE(ReachScene("town"));
    EXPECT_EQ(Runs(), 3);
    for (const auto &left : UserData::ThisData()->Charas)
        EXPECT_TRUE(left->ThisDungeon()->ForVersus()) << "only a copy that was left for the duels is alive";
}
