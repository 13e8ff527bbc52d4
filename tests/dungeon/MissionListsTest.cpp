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
    const ExMasterData *impossible = Masters::GetByID("MS000505");  // nobody asks a captive for it any more
    Chara().SubMissions.Values = {{request->ID, 0}, {impossible->ID, 0}};
    Hero().AddFoodParam("Jail", 1);
    Hero().SetCurrentParamList();
    ASSERT_FALSE(impossible->IsInCond("CondBody"));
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
    Photograph("requests");
    ASSERT_EQ(ExDD2::Instance()->DataList.size(), 2);
    for (const auto &row : ExDD2::Instance()->DataList)
        EXPECT_EQ(row->DispBody, Masters::GetByID(row->OpenKey)->GetMissionTagIcons(true)) << "no pass would help";
}

TEST_F(MissionListsTest, WhatWinsASkinComesFirstUntilItIsWon)
{
    const auto skinsOnTop = [] {
        UserData::AddMainMissions();
        qsizetype count = 0;
        for (const ExMasterData *row : MasterQuery::AvailableWholeMissionList())
            if (row->RewardType() == "JobSkin") ++count;
            else break;
        return count;
    };
    EXPECT_EQ(skinsOnTop(), 0) << "neither is open";
    Save().Missions.Finished.append("MS000143");
    EXPECT_EQ(skinsOnTop(), 1);
    UserData::AddMissionsValue("Kill-Enemy-EN000302-DG000000", 1);
    EXPECT_EQ(skinsOnTop(), 0);
    UserData::AddDungeonCleared("DG000000");
    EXPECT_EQ(skinsOnTop(), 1);
}
