#include "LiveRun.h"

using FirstHints = LiveRun;

TEST_F(FirstHints, TheDoorsAreExplainedUntilTheFirstFightAndTheSkillsUntilItsEnd)
{
    Chara().CurrentRoom->ClearEvents();
    Enter("SelectRoom");
    EXPECT_TRUE(Shows("hint2"));
    Photograph("hint-rooms");

    Chara().ProgressRooms[0]->ClearEvents();
    Chara().ProgressRooms[0]->RoomState = 0;  // else it is explained first
    Chara().ProgressRooms[0]->AddEvent(Run::ROOM_TYPE_BATTLE, 0);
    Tap("room1");
    ASSERT_TRUE(Reach("SelectPAct"));
    Settle();
    EXPECT_TRUE(Shows("hint3"));
    Photograph("hint-fight");

    Hero().SetSuccessRunaway(true);
    Stage::I().Tap(Find("skills")->childItems().first());
    ASSERT_TRUE(Reach("SelectRoom"));
    Settle();
    EXPECT_FALSE(Shows("hint2"));

    Hero().SetSuccessRunaway(false);
    MeetEnemy();
    Enter("SelectPAct");
    EXPECT_FALSE(Shows("hint3"));
}
