#include "LiveRun.h"
#include "Sound.h"
#include "facilities/RoomVisit.h"

// What a run meets seldom, played by taps.
class RareRooms : public LiveRun {
protected:
    static void WalkInto(const QString &type)
    {
        for (const auto &room : Chara().ProgressRooms)
            room->ClearEvents(), room->RemoveAllStates(), room->Closed = false;
        Chara().ProgressRooms[0]->AddEvent(type, 0);
        Enter("SelectRoom");
        Tap("room1");
        ASSERT_TRUE(Stage::I().StepUntil([] { return Chara().ProgressSum == 1 && State() != "SelectRoom"; }));
        Settle();
    }
    static void AskForTheHall()
    {
        Main().OpenGlobalMenu();
        Settle();
        Tap("menuHall");
    }
};

TEST_F(RareRooms, TheHallOfFameEndsARunOnlyBeyondTheHundredthFloor)
{
    Enter("SelectRoom");
    AskForTheHall();
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_ERROR_NOT_101"));
    Answer(true);

    Chara().CurrentFloor = 101;
    AskForTheHall();
    ASSERT_TRUE(Reach("RoomEvent"));
    Settle();
    Tap("answerYes");
    EXPECT_TRUE(Stage::I().StepUntil([] { return Chara().NewRecentRoomType() == Run::ROOM_TYPE_DEFEAT; }));
    EXPECT_TRUE(Hero().IsDead());
    EXPECT_EQ(Hero().SlayerCauseName, L::S("WORD_HALL_OF_FAME"));
    EXPECT_TRUE(Chara().FreeKeys.Has(Run::ROOM_TYPE_HALL_OF_FAME));
}

TEST_F(RareRooms, APaidRevivalCostsItsShardsOnlyWhenAgreedTo)
{
    const double price = Masters::Values.ReviveGSCost;
    UserData::LoseFreeRebirthPoss(UserData::NumFreeRebirthPoss());
    UserData::GoldenShard().Gain(price);
    const double held = UserData::GoldenShard().Current();
    Hero().SetHP(0);
    Chara().InsertRecentEvent(Run::ROOM_TYPE_DEFEAT);
    Enter("RoomEvent");
    Tap("revive");
    Answer(false);
    EXPECT_EQ(UserData::GoldenShard().Current(), held);
    Tap("revive");
    Answer(true);
    EXPECT_TRUE(Stage::I().StepUntil([] { return Chara().NewRecentRoomType() == Run::ROOM_TYPE_REVIVE; }));
    EXPECT_EQ(UserData::GoldenShard().Current(), held - price);
    EXPECT_EQ(Hero().HP(), Hero().MaxHP());
}

TEST_F(RareRooms, WhoWouldTurnToStoneAgainIsToldBeforeAnyRevival)
{
    Hero().AddFoodParam("Petrify", 100);
    Hero().SetHP(0);
    Chara().InsertRecentEvent(Run::ROOM_TYPE_DEFEAT);
    Enter("RoomEvent");
    for (const int free : {0, 1}) {
        UserData::LoseFreeRebirthPoss(UserData::NumFreeRebirthPoss());
        UserData::GainFreeRebirthPoss(free);
        Tap("revive");
        EXPECT_TRUE(Question().contains(L::S("TEXT_CONFIRM_REVIVE_WITH_PETRIFY"))) << Question().toStdString();
        Answer(false);
    }
}

TEST_F(RareRooms, WhoWasRevivedAndGivesUpWasSlainByNobody)
{
    Hero().SetHP(0);
    Hero().SlayerName = "Well Rat", Hero().SlayerCauseName = "Gnaw";
    Chara().InsertRecentEvent(Run::ROOM_TYPE_DEFEAT);
    Enter("RoomEvent");
    const auto fate = [] { return Find("fate")->property("text").toString().toStdString(); };
    EXPECT_THAT(fate(), testing::HasSubstr("Slain by Well Rat"));
    UserData::GainFreeRebirthPoss(1);
    Tap("revive");
    Answer(true);
    ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("answerNo"); }));
    Settle();
    Tap("answerNo");
    ASSERT_TRUE(Reach("SelectRoom"));
    Settle();
    Tap("menu");
    Tap("menuGiveUp");
    Answer(true);
    ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("fate"); }));
    EXPECT_EQ(fate(), "");
}

TEST_F(RareRooms, WithNobodyToFetchAWandererIsMadeUp)
{
    WalkInto(Run::ROOM_TYPE_ROAMER);
    const auto wanderer = Chara().CurrentRoom->Recent()->CurrentRoamer;
    ASSERT_TRUE(wanderer);
    Tap(Shows("answerYes") ? "answerYes" : "answerNo");
    EXPECT_TRUE(
        Stage::I().StepUntil([&] { return Chara().CurrentEnemyBattler == wanderer && State() != "RoomEvent"; }));
    EXPECT_TRUE(wanderer->IsEnemy);

    ASSERT_TRUE(Reach("SelectPAct"));
    Settle();
    Hero().SetHP(1e6), Foe().SetHP(0);
    Stage::I().Tap(Stage::I().Find("skills")->childItems().first());
    ASSERT_TRUE(Stage::I().StepUntil([] { return UserData::FoD().Current() > 0; }));
    EXPECT_NE(RoomVisit::Read("currencies").find("|" + std::to_string(int(UserData::FoD().Current())) + "|"),
        std::string::npos)
        << "the header knows at once: " << RoomVisit::Read("currencies");
}

// "Fight" lies where the fight then shows a skill.
TEST_F(RareRooms, AThumbThatTapsOnDrinksNoFlaskUnread)
{
    Hero().AddFoodParam("MaxHP", 5000);
    Hero().SetCurrentParamList();
    for (const auto &[frames, drinks] : {std::pair(12, false), {25, false}, {42, true}}) {
        SCOPED_TRACE(frames);
        Chara().CurrentEnemyBattler.reset();
        Chara().ProgressSum = 0;
        Hero().SetHP(Hero().MaxHP());
        Hero().LastUsedSkill.reset();
        Hero().Skills.clear();
        while (Hero().Skills.size() < 6) Chara().AddSkill("SK000041");
        WalkInto(Run::ROOM_TYPE_ROAMER);
        const QPointF place = Stage::I().MiddleOf(Find(Shows("answerYes") ? "answerYes" : "answerNo"));
        Stage::I().Tap(place);
        ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("skills/ready") && !IsCovered(); }));
        Stage::I().Step(frames);
        Stage::I().Tap(place);
        Stage::I().Step(200);
        EXPECT_EQ(bool(Hero().LastUsedSkill), drinks);
    }
}

TEST_F(RareRooms, ACurseThatIsTakenIsCarried)
{
    WalkInto(Run::ROOM_TYPE_SPREAD_CURSE);
    EXPECT_FALSE(Chara().ExistsSpreadCurse());
    Tap("answerYes");
    EXPECT_TRUE(Chara().ExistsSpreadCurse());
    EXPECT_EQ(Chara().NewRecentRoomType(), Run::ROOM_TYPE_SPREAD_CURSE_RESULT);
}

TEST_F(RareRooms, AStrangerMayBeAskedForAlmsOrSlain)
{
    WalkInto(Run::ROOM_TYPE_OPENED_PLAYER_CORPSE);
    EXPECT_TRUE(Shows("askAlms") && !Shows("askWork") && !Shows("slayAndRob"));
    const auto stranger = Main().Meeting->Target;
    ASSERT_TRUE(stranger);
    Tap("slay");
    EXPECT_EQ(Chara().CurrentEnemyBattler, stranger);
    EXPECT_TRUE(Stage::I().StepUntil([] { return !Shows("slay"); }));
}

TEST_F(RareRooms, WhoHasReadTheTabletsMeetsTheProphetOnTheTwentyFifthFloor)
{
    UserData::SetFreeValue("LITHOGRAPH", 5);
    Run::CurrentChara = std::make_shared<StoredCharaData>();
    Chara().Init("Agnes", "JB000001", "", "", "");
    Chara().CurrentFloor = 25;
    Chara().ResetFloorRoomsData();
    Hero().AddFoodParam("MaxHP", 1e6);
    Hero().SetCurrentParamList();
    Hero().SetHP(1e6);
    QList<int> doors;
    for (int door : {0, 1}) {
        Chara().ProgressRooms[door]->Closed = false;
        for (const auto &event : Chara().ProgressRooms[door]->NewRoomEvents)
            if (event->RoomType == Run::ROOM_TYPE_PROPHET) doors.append(door);
    }
    ASSERT_EQ(doors.size(), 1);
    const auto room = Chara().ProgressRooms[doors.first()];
    room->RemoveAllStates(), room->ClearEvents(), room->AddEvent(Run::ROOM_TYPE_PROPHET, 0);
    Enter("SelectRoom");
    while (!Message().isEmpty()) Answer(true);
    Photograph("prophet-door");
    Tap(doors.first() ? "room2" : "room1");
    ASSERT_TRUE(Reach("RoomEvent"));
    Settle();
    Photograph("prophet-room");
    Tap("answerNo");
    ASSERT_TRUE(Reach("SelectPAct"));
    Settle();
    EXPECT_EQ(Foe().ThisEnemy()->ID, "EN000209");
    Photograph("prophet-fight");

    for (int turn = 0; turn < 30 && Chara().CurrentEnemyBattler; ++turn) {
        Foe().SetHP(1), Foe().SetShield(0), Foe().SetBarrier(0);
        for (const auto &skill : std::as_const(Hero().Skills)) skill->LastCooldown = 0;
        Stage::I().Tap(Stage::I().Find("skills")->childItems().first());
        ASSERT_TRUE(Stage::I().StepUntil(
            [] { return (State() == "SelectPAct" && Run::WaitOperation) || !Chara().CurrentEnemyBattler; }));
    }
    EXPECT_EQ(UserData::GetAnalyticsValue(UserData::ANALYTICS_KEY::KILLPROPHET), 1);
    ASSERT_TRUE(Reach("RoomEvent"));
    Settle();
    for (int finds = 0; finds < 5 && Main().Rotater->CurrentIdx != ControllerMain::PANEL_PROPHET; ++finds)
        Tap(Shows("keepEquip") ? "keepEquip" : Shows("keepSkill") ? "keepSkill" : "answerNo");
    EXPECT_EQ(Main().Rotater->CurrentIdx, ControllerMain::PANEL_PROPHET);
    Photograph("prophet-after");
}

TEST_F(RareRooms, ThroughAGateHellShowsItsFarSideAndBack)
{
    const auto goThroughAGate = [] {
        const auto room = Chara().ProgressRooms[0];
        room->ClearEvents(), room->RemoveAllStates(), room->Closed = false;
        room->SetRoomState(int(Masters::GetOneByKey("roomstate", "ParamKey", "RoomGate")->Order()));
        Tap("room1");
        ASSERT_TRUE(Stage::I().StepUntil([&] { return Chara().CurrentRoom == room && State() == "SelectRoom"; }));
        Settle();
        while (!Message().isEmpty()) Answer(true);
    };
    Chara().ThisDungeonTypes = Hero().ThisDungeonTypes = int(Masters::GetByID("DG000002")->Order());
    Enter("SelectRoom");
    goThroughAGate();
    Photograph("hell-far-side");
    EXPECT_TRUE(Sound::Played().last().contains("dungeonex")) << qPrintable(Sound::Played().last());
    EXPECT_EQ(Main().RoomProgress->ImgBG->Name(), "place_hellex");
    goThroughAGate();
    Photograph("hell");
    EXPECT_FALSE(Sound::Played().last().contains("dungeonex"));
    EXPECT_EQ(Main().RoomProgress->ImgBG->Name(), "place_hell");
}
