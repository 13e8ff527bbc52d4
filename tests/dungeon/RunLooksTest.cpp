#include "BattlerPanel.h"
#include "GameLanguage.h"
#include "L.h"
#include "LiveRun.h"
#include "ToastManager.h"
#include <gmock/gmock.h>

// What the screens of a run tell at a glance, in both languages.
class RunLooks : public LiveRun, public testing::WithParamInterface<const char *> {
protected:
    void SetUp() override
    {
        LiveRun::SetUp();
        GameLanguage::Choose(GetParam());
        LangManager().InitLang();
        UserData::SetFreeValue("RoomTutorial-SkillMod", 1);
        Chara().CurrentRoom->ClearEvents();
    }
    static void Picture(const QString &name) { Photograph("run-" + name + "-" + GetParam()); }
    static void Visit(const QString &state)  // anew: the scene before may be in that state already
    {
        Scenes::I().Load("main");
        Settle();
        ASSERT_TRUE(Reach(state));
        Settle();
    }
    static void Open(const QString &type, int number = 0)
    {
        Chara().CurrentRoom->ClearEvents();
        Chara().CurrentRoom->AddEvent(type, number);
        Visit("RoomEvent");
    }
    static void LayOut(const QString &left, const QString &right)
    {
        for (const auto &room : Chara().ProgressRooms)
            room->ClearEvents(), room->RemoveAllStates(), room->Closed = false;
        if (!left.isEmpty()) Chara().ProgressRooms[0]->AddEvent(left, 0);
        if (!right.isEmpty()) Chara().ProgressRooms[1]->AddEvent(right, 0);
        Visit("SelectRoom");
    }
};
INSTANTIATE_TEST_SUITE_P(Languages, RunLooks, testing::Values("English", "Japanese"));

TEST_P(RunLooks, Rooms)
{
    LayOut("", Run::ROOM_TYPE_BOSS);
    Picture("rooms");
    EXPECT_TRUE(Shows("room1/emptiness") && !Shows("room2/emptiness") && Shows("room2/warning"));
    Chara().CurrentFloor = 2;
    LayOut(Run::ROOM_TYPE_ROAMER, Run::ROOM_TYPE_CORPSE);
    Picture("wanderer");
    EXPECT_TRUE(Shows("room1/warning") && !Shows("room2/warning"));
    Main().OpenCharaMenu();
    Settle();
    Picture("adventurer");
    Tap("effectsPages/tab2");
    EXPECT_EQ(Main().param_phase, 2);
}

TEST_P(RunLooks, Fight)
{
    MeetEnemy();
    Foe().IsBoss = GetParam() == QString("Japanese");
    Chara().CurrentRoom->RoomColor = 3;
    Scenes::I().Load("main");
    Stage::I().Step(300);
    Hero().Skills.last()->LastCooldown = 3;
    Hero().SetBarrier(3), Hero().SetShield(10);
    BattleScreen::Shown()->SetPlayerSkillList();
    Hero().Panel().SetVisualInstantly();
    Foe().Panel().DoActionPopup("Gnaw");
    for (StoredBattlerData *fighter : {&Hero(), &Foe()}) {
        Chara().AddBlankBattleLogList();
        for (const QString &text : {L::CL("-12", "F00"), L::S("WORD_BATTLE_POP_CRIT"), L::CL("-0", "F00")})
            fighter->AddPopupVisual(text);
    }
    Stage::I().Step(60);
    Picture("fight");
    Main().OpenBattleLog();
    Settle();
    Picture("log");
}

TEST_P(RunLooks, Offers)
{
    Open("coapse", Run::ROOM_EVENT_TYPE_CHANGE_EQUIP);
    Picture("item");
    EXPECT_TRUE(Shows("takeEquip"));
    Open("coapse", Run::ROOM_EVENT_TYPE_CHANGE_SKILL);
    Picture("skill-added");
    while (Hero().Skills.size() < 5) Chara().AddSkill("SK000001");
    Open("coapse", Run::ROOM_EVENT_TYPE_CHANGE_SKILL);
    Picture("skill");
    Open("eq-shop");
    Picture("merchant");
}

TEST_P(RunLooks, Event)
{
    Hero().SetHP(10);
    Chara().CurrentRoom->AddEvent(Run::ROOM_TYPE_EVENT_BY_MASTER, 0);
    Chara().CurrentRoom->Recent()->Body = "ES000001";  // a cot
    Enter("RoomEvent");
    Picture("event");
    EXPECT_THAT(Find("eventHealth")->property("text").toString().toStdString(), testing::StartsWith("HP 10/"));
    Tap("answerNo");
    Picture("outcome");
    EXPECT_TRUE(ToastManager::Instance()->LblBody->Text().contains("HP +" + QString::number(Hero().HP() - 10)));
}

TEST_P(RunLooks, Results)
{
    Hero().SlayerName = "Well Rat", Hero().SlayerCauseName = "Gnaw";
    Chara().AddStatisticValue("DAMAGETOTAL", 12345);
    Chara().AddAdventureLog("Slain: Unpaid Mason");
    Enter("SelectRoom");
    Main().OpenGameOverView();
    Settle();
    Picture("results");
    EXPECT_TRUE(Find("fate")->property("text").toString().contains("Well Rat"));
    EXPECT_EQ(Find("DAMAGETOTAL")->property("text").toString(), "12,345");
    Main().OpenComment();
    Settle();
    Picture("last-words");
    EXPECT_TRUE(Find("lastWords")->hasFocus());
}
