/*
 * Plants faults on purpose, from a logged warning to a run with shut doors, and expects the walk
 * to fail on each and its trail to name those that it meets.
 */
#include "LoadingManager.h"
#include "StoredCharaData.h"
#include "WalkedGame.h"
#include <gmock/gmock.h>
#include <gtest/gtest-spi.h>

using testing::HasSubstr;

// A walk that finds nothing proves something only if it would have found these.
class PlantedFault : public WalkedGame {
protected:
    void SetUp() override
    {
        WalkedGame::SetUp();
        ASSERT_TRUE(Launch() && EnterTown()) << walker.Trail();
    }
};

TEST_F(PlantedFault, InTheTownIsFound)
{
    EXPECT_NONFATAL_FAILURE(qWarning("No picture of a well"), "No picture");

    // From here on the outage errors are excused, but TWN-LAB-001 is in neither list of excuses
    // and must still be reported.
    FailRequests(1000);
    DeployManager::OpenErrorDialog("TWN-LAB-001", "", {});
    Settle();
    EXPECT_FALSE(Wander(1)) << "a failing service doesn't excuse it";
    EXPECT_THAT(walker.Trail(), HasSubstr("ERROR DIALOG"));
    Answer(false);

    ExDropdownManager::OpenDialog(
        {}, [](bool, const QString &) {}, false);  // nothing closes it
    EXPECT_FALSE(FindWayOn());
    EXPECT_THAT(walker.Trail(), HasSubstr("no way on"));

    LoadingManager::OpenLoading("");
    EXPECT_FALSE(Wander(1));
    EXPECT_THAT(walker.Trail(), HasSubstr("stays covered"));
}

TEST_F(PlantedFault, ARunThatStandsStillIsFoundThoughItsMenuAnswers)
{
    const auto agnes = std::make_shared<StoredCharaData>();
    agnes->Init("Agnes", "JB000001", "", "", "");
    UserData::AddNewChara(agnes);
    ASSERT_TRUE(SendDown(agnes)) << walker.Trail();
    // In the dungeon FindWayOn asks for a new entry of the state machine, so a menu within reach
    // doesn't count as a way on here.
    for (const char *door : {"room1", "room2"}) Find(door)->setEnabled(false);
    EXPECT_FALSE(FindWayOn());
    EXPECT_THAT(walker.Trail(), HasSubstr("no way on from SelectRoom"));
}
