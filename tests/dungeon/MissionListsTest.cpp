#include "ExDD2.h"
#include "LiveRun.h"
#include "MasterQuery.h"

using MissionListsTest = LiveRun;

TEST_F(MissionListsTest, TheMenuListsThePlayersMissionsAndTheAdventurersRequests)
{
    UserData::AddMainMissions();
    const ExMasterData *request = Masters::GetOneByCond(
        "mission", [](const ExMasterData *row) { return row->HasTag("SubQuest") && row->IsViewCond(); });
    ASSERT_TRUE(request);
    Chara().SubMissions.Values = {{request->ID, 0}};
    Scenes::I().Load("main");
    ASSERT_TRUE(Stage::I().StepUntil([] { return !State().isEmpty(); }));
    Stage::I().Step(300);
    if (Shows("dungeonWindow")) Back();

    Main().OpenGlobalMenu();
    Settle();
    Tap("menuMissions");
    EXPECT_FALSE(Shows("runMenu"));
    EXPECT_EQ(ExDD2::Instance()->DataList.size(), MasterQuery::AvailableWholeMissionList().size());
    Back();

    Main().OpenGlobalMenu();
    Settle();
    Tap("menuRequests");
    ASSERT_EQ(ExDD2::Instance()->DataList.size(), 1);
    EXPECT_EQ(ExDD2::Instance()->DataList.first()->OpenKey, request->ID);
}
