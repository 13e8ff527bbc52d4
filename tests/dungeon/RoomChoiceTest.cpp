#include "LiveRun.h"
#include "MasterQuery.h"
#include "RoomStateRows.h"
#include "S.h"
#include "Tell.h"
#include "ToastManager.h"

class RoomChoice : public LiveRun {
protected:
    static RoomRowData Row(int index)
    {
        RoomRowData row;
        row.index = index;
        row.ThisRoom = index ? Chara().ProgressRooms.at(index - 1) : Chara().CurrentRoom;
        return row;
    }
    static void GiveRoom(const char *state)
    {
        for (const ExMasterData *row : Masters::GetAll("roomstate"))
            if (row->ParamKey() == state) Chara().CurrentRoom->SetRoomState(int(row->Order()));
    }
    static void Give(ParamKey key)
    {
        Hero().AddFoodParam(key, 1);
        Hero().SetCurrentParamList();
    }
    static QStringList Marks(int index)
    {
        QStringList marks;
        for (QQuickItem *item : Main().RoomProgress->GridRooms[index]->findChildren<QQuickItem *>())
            if (const auto *mark = SceneObject::Get<GridRoomTypeRow>(item); mark && SceneObject::IsActiveSelf(item))
                marks.append(mark->LblName->Text());
        return marks;
    }
    static void Carry(const QString &campItem)
    {
        Chara().CampItem = std::make_shared<StoredUsingSkillData>();
        Chara().CampItem->Init(Hero(), campItem);
        Chara().CampItem->SetParent(Chara().CharaBattler);
    }
    static void TapCampItem() { Tap(Main().RoomProgress->TFCampItem->childItems().last()); }
};

// What may be known of a room, by what the adventurer has and where it stands.
TEST_F(RoomChoice, PerksAndRoomsDecideWhatIsSeenAndReached)
{
    const auto open = [](int index) { return Row(index).Opened(); };
    EXPECT_TRUE(Row(2).CanSee() && !Row(3).CanSee() && !Row(3).CanReach() && !RoomRowData::CanSeeColor());

    GiveRoom("RoomTorch");
    EXPECT_TRUE(Row(6).CanSee() && RoomRowData::CanSeeColor() && !Row(6).CanReach());
    GiveRoom("RoomBranch");
    EXPECT_TRUE(Row(6).CanReach() && !Row(6).CanSee());
    GiveRoom("RoomLeaf");
    EXPECT_FALSE(Row(1).CanSee());
    Give("Infravision");
    EXPECT_TRUE(Row(1).CanSee() && !Row(3).CanSee());

    Chara().ProgressRooms[1]->Closed = true;
    Give("Grate");
    EXPECT_TRUE(!open(1) && !open(2) && open(3));
    Give("Through");
    EXPECT_TRUE(open(1) && open(2));
}

TEST_F(RoomChoice, AQuietRoomLeavesARunAsItWas)
{
    bool isQuiet = false;
    const auto runBehind = [&isQuiet](int state) {
        Random::Seed(1);
        Run::CurrentChara = std::make_shared<StoredCharaData>();
        Chara().Init("Agnes", "JB000001", "", "", "");
        Give("Observation");
        for (const auto &skill : Hero().Skills) skill->LastCooldown = 20;
        StoredRoomData &room = *Chara().ProgressRooms[0];
        room.ClearEvents(), room.RemoveAllStates();
        room.SetRoomState(state);
        isQuiet = room.IsQuiet();
        Chara().GoProgressRoom(0);
        QString run = S::ToJson(Chara().CurrentRoom->NewRoomEvents) + S::ToJson(Chara().ProgressRooms);
        Chara().GoProgressRoom(0);
        Hero().SetCurrentParamList();
        return run + S::ToJson(Hero()) + QString::number(Chara().ProgressInFloor);
    };
    const QString plain = runBehind(0);
    EXPECT_TRUE(isQuiet);
    for (const ExMasterData *state : Masters::GetAll("roomstate")) {
        const bool isSame = runBehind(int(state->Order())) == plain;
        EXPECT_TRUE(isSame || !isQuiet) << qPrintable(state->ParamKey());
    }
}

TEST_F(RoomChoice, ScoutingRedrawsTheCardsOnlyWhileTheyAreShown)
{
    for (const auto &room : Chara().ProgressRooms) room->ClearEvents(), room->RemoveAllStates(), room->Closed = false;
    Chara().ProgressRooms[0]->AddEvent(Run::ROOM_TYPE_SPREAD_CURSE, 0);
    Chara().ProgressRooms[2]->AddEvent(Run::ROOM_TYPE_BATTLE, 0);
    Enter("SelectRoom");
    EXPECT_TRUE(Marks(3).isEmpty());
    Hero().AddNewParam("Scout", 1, 5);
    EXPECT_EQ(Marks(3), QStringList(L::S("WORD_ENEMY")));

    Tap("room1");
    ASSERT_TRUE(Reach("RoomEvent"));
    Settle();
    for (int i = 0; i < 3; ++i) Chara().CurrentRoom->AddEvent(Run::ROOM_TYPE_CORPSE, 0);
    const auto waiting = Chara().CurrentRoom->NewRoomEvents.size();
    Hero().AddNewParam("Observation", 1, 5);
    EXPECT_EQ(Chara().CurrentRoom->NewRoomEvents.size(), waiting);
}

TEST_F(RoomChoice, ADoorBearsTheMarkOfAMissionThatWantsItsRoom)
{
    const auto &rooms = Chara().ProgressRooms;
    Enter("SelectRoom");
    const auto isMarked = [](int door) {
        return SceneObject::Get<GridRoomProgressRow>(Main().RoomProgress->GridRooms[door])->IconMission->isVisible();
    };
    for (const ExMasterData *mission : Masters::GetAll("mission")) {
        const QStringList wanted = mission->TriggerKey().split('-');  // such as "EnterRoom-5"
        if (!wanted[0].startsWith("EnterRoom") || mission->HasTag("CharaSub")) continue;
        for (const auto &room : rooms) room->RemoveAllStates(), room->RoomColor = 0;
        if (wanted[0] == "EnterRoom") rooms[1]->RoomColor = wanted[1].toInt();
        else rooms[1]->SetRoomState(wanted[1].toInt());
        UserData::ThisData()->Missions.Values = {{mission->ID, 0}};
        Main().RoomProgress->SetRooms();
        EXPECT_TRUE(isMarked(2) && !isMarked(1)) << mission->ID.toStdString();
    }
}

TEST_F(RoomChoice, CardsShowWhatWaitsAreReadByHoldingAndEnteredByATap)
{
    const auto &rooms = Chara().ProgressRooms;
    for (const auto &room : rooms) room->ClearEvents(), room->RemoveAllStates(), room->Closed = false;
    for (const char *type : {"battle", "battle", "coapse", "event"}) rooms[0]->AddEvent(type, 0);
    rooms[1]->SetRoomState(3), rooms[1]->AddRoomState(4);
    Enter("SelectRoom");
    EXPECT_EQ(Marks(1), QStringList({L::S("WORD_ENEMY"), L::S("WORD_COPRSE")}));
    EXPECT_EQ(rooms[0]->NewRoomEvents.size(), 3);
    EXPECT_EQ(Marks(2), QStringList(L::S("WORD_ROOM_STATE_MULTIPLE")));

    ToastManager::BodyStock.clear();
    Tap("room4");
    EXPECT_EQ(State(), "SelectRoom");
    EXPECT_EQ(ToastManager::Instance()->LblBody->Text(), L::S("TEXT_ALERT_CANT_REACH"));

    const QPointF door = Stage::I().MiddleOf(Find("room2"));
    Stage::I().Press(door);
    Settle();
    Stage::I().Release(door);
    Settle();
    EXPECT_TRUE(Message().contains(L::S("DC-Room-Multi"))) << Message().toStdString();
    EXPECT_EQ(State(), "SelectRoom");
    Answer(true);

    const auto chosen = rooms[1];
    Tap("room2");
    ASSERT_TRUE(Stage::I().StepUntil([&] { return Chara().CurrentRoom == chosen; }));
    EXPECT_EQ(Chara().ProgressSum, 1);
}

TEST_F(RoomChoice, HoldingADoorWithoutAStateDoesNotLeadThroughIt)
{
    for (const auto &room : Chara().ProgressRooms) room->ClearEvents(), room->RemoveAllStates(), room->Closed = false;
    Enter("SelectRoom");
    Stage::I().StepUntil([] { return !PointerArea::IsUnread(Find("room1")); });
    const QPointF door = Stage::I().MiddleOf(Find("room1"));
    const auto hold = [&](double seconds, QPointF end) {
        Stage::I().Press(door);
        Stage::I().Step(int(seconds / Stage::FrameLength));
        Stage::I().MoveTo(end);
        Stage::I().Release(end);
        Settle();
    };
    hold(1, door);
    EXPECT_EQ(ToastManager::Instance()->LblBody->Text(), L::S("LB-Room-NothingToRead"));
    hold(1, door - QPointF(0, 300));
    EXPECT_EQ(Chara().ProgressSum, 0);
    hold(0.5, door);
    EXPECT_EQ(Chara().ProgressSum, 1) << "a slow thumb";
}

TEST_F(RoomChoice, HoldingADoorTellsOfItsFlagAndItsWandererAndASlowTapGoesThrough)
{
    const auto &rooms = Chara().ProgressRooms;
    for (const auto &room : rooms) room->ClearEvents(), room->RemoveAllStates(), room->Closed = false;
    const auto wantsRed = [](const ExMasterData *mission) { return mission->TriggerKey() == "EnterRoom-1"; };
    UserData::ThisData()->Missions.Values = {{Masters::GetOneByCond("mission", wantsRed)->ID, 0}};
    rooms[0]->RoomColor = 1, rooms[1]->RoomColor = 0;
    rooms[1]->AddEvent(Run::ROOM_TYPE_ROAMER, 0);
    rooms[1]->SetRoomState(3);
    Enter("SelectRoom");
    const auto hold = [](const char *door, double seconds) {
        Stage::I().StepUntil([=] { return !PointerArea::IsUnread(Find(door)); });
        const QPointF place = Stage::I().MiddleOf(Find(door));
        Stage::I().Press(place);
        Stage::I().Step(int(seconds / Stage::FrameLength));
        const QString text = Message();
        Stage::I().Release(place);
        Settle();
        if (!text.isEmpty()) Answer(true);
        return text;
    };
    EXPECT_TRUE(Shows("room2/untold")) << "that it can be held";
    const QString flag = L::S("TEXT_HELP_MISSION_ROOM"), wanderer = L::S("TEXT_HELP_WANDERER_ROOM");
    for (const char *time : {"first", "second"}) {
        const QString text = hold("room2", 0.5);
        EXPECT_TRUE(text.contains(rooms[1]->ThisRoomState()->DispDesc()) && text.contains(wanderer)) << time;
        EXPECT_FALSE(text.contains(flag)) << "it bears none";
        EXPECT_FALSE(Shows("room2/untold")) << "the player knows";
    }
    EXPECT_TRUE(hold("room1", 1).contains(flag));
    EXPECT_EQ(Chara().ProgressSum, 0);
    hold("room1", 0.5);
    EXPECT_EQ(Chara().ProgressSum, 1) << "a slow tap";
}

// The thumb that has struck the last blow goes on for a while.
TEST_F(RoomChoice, AQuickThumbNeitherAnswersNorChoosesUnread)
{
    const auto goOnTapping = [](const char *button) {
        ASSERT_TRUE(Stage::I().StepUntil([=] { return Shows(button); }));
        const QPointF place = Stage::I().MiddleOf(Find(button));
        for (int inSight = 0; inSight < 3; inSight += !IsCovered()) Stage::I().Tap(place), Stage::I().Step(22);
    };
    for (const auto &room : Chara().ProgressRooms) room->ClearEvents(), room->RemoveAllStates(), room->Closed = false;
    Chara().ProgressRooms[0]->AddEvent(Run::ROOM_TYPE_SPREAD_CURSE, 0);
    Enter("SelectRoom");
    Stage::I().Step(30);
    Stage::I().Tap(Find("room1"));
    goOnTapping("answerNo");
    ASSERT_EQ(State(), "RoomEvent");
    EXPECT_EQ(Chara().CurrentRoom->Recent()->RoomType, Run::ROOM_TYPE_SPREAD_CURSE);

    const auto here = Chara().CurrentRoom;
    here->ClearEvents();
    ControllerMain::KeptDialogs = {"The floor's notice"};
    ControllerMain::EndEventBehindFade();
    goOnTapping("ok");
    EXPECT_EQ(Message(), "The floor's notice");
    Stage::I().Tap(DialogManager::Instance()->LblOK);
    goOnTapping("room1");
    EXPECT_EQ(State(), "SelectRoom");
    EXPECT_EQ(Chara().CurrentRoom, here);
    Tap("room1");
    EXPECT_NE(Chara().CurrentRoom, here);
}

TEST_F(RoomChoice, TheTimeToReadBeginsWhenTheFadeHasGone)
{
    const auto tapAtFirstSight = [](const char *button) {
        ASSERT_TRUE(Stage::I().StepUntil([=] { return Shows(button) && !IsCovered(); }));
        Stage::I().Step(20);
        Stage::I().Tap(Find(button));
        Settle();
    };
    for (const auto &room : Chara().ProgressRooms) room->ClearEvents(), room->RemoveAllStates(), room->Closed = false;
    Chara().ProgressRooms[0]->AddEvent(Run::ROOM_TYPE_SPREAD_CURSE, 0);
    Enter("SelectRoom");
    Stage::I().Step(30);
    Stage::I().Tap(Find("room1"));
    Stage::I().Step(30);
    tapAtFirstSight("answerNo");
    EXPECT_EQ(State(), "RoomEvent");
    const auto here = Chara().CurrentRoom;
    here->ClearEvents();
    ControllerMain::EndEventBehindFade();
    Stage::I().Step(30);
    tapAtFirstSight("room1");
    EXPECT_EQ(State(), "SelectRoom");
    EXPECT_EQ(Chara().CurrentRoom, here);
}

TEST_F(RoomChoice, DoorsBehindAMessageAreReadOnceItIsClosed)
{
    TellText("Told in the fight");
    Enter("SelectRoom");
    Stage::I().Step(90);
    Stage::I().Tap(DialogManager::Instance()->LblOK);
    Stage::I().Step(20);
    Stage::I().Tap(Find("room1"));
    Settle();
    EXPECT_EQ(State(), "SelectRoom");
}

TEST_F(RoomChoice, WhoTapsThroughTheEffectsOfTheEquipmentStopsBeforeTheDoors)
{
    Enter("SelectRoom");
    const auto here = Chara().CurrentRoom;
    Tap("menu");
    Tap("menuEffects");
    ASSERT_FALSE(Question().isEmpty());
    while (!Question().isEmpty()) Answer(true);
    EXPECT_FALSE(Message().isEmpty()) << "nothing comes next";
    Photograph("run-last-effect");
    Stage::I().Tap(DialogManager::Instance()->LblOK);
    Stage::I().Step(10);
    Stage::I().Tap(Find("room1"));
    Settle();
    EXPECT_EQ(Chara().CurrentRoom, here);
}

TEST_F(RoomChoice, SignsAndHelpButtonsExplainThemselves)
{
    const ExMasterData *theme = Masters::GetAll("theme").first();
    Chara().CurrentFloorTheme = std::make_shared<MasterID>(theme->ID);
    Chara().CurrentRoom->SetRoomState(3), Chara().CurrentRoom->AddRoomState(4);
    Chara().CurrentRoom->RoomColor = 1;
    for (const auto &room : Chara().ProgressRooms) room->RemoveAllStates(), room->Closed = false, room->RoomColor = 2;
    Give("Scout");
    Enter("SelectRoom");
    while (!Message().isEmpty()) Answer(true);
    Photograph("room-signs");

    const auto told = [](const char *sign) {
        Tap(sign);
        const QString text = Message();
        Answer(true);
        return text;
    };
    EXPECT_TRUE(told("floorTheme").contains(L::S("DC2-" + theme->ID)));
    EXPECT_TRUE(told("statesHere").contains(L::S("DC-Room-Multi")));
    EXPECT_EQ(told("aboutCooldowns"), L::S("TEXT_ALERT_ABOUT_SMALL_CDS"));

    for (const auto &[sign, color] : {std::pair("colorHere", "1"), {"room1/color", "2"}, {"room4/color", "2"}}) {
        Tap(sign);
        const QString text = L::S(QString("TEXT_BODY_ROOM_COLOR_DESC_") + color);
        EXPECT_TRUE(Stage::I().StepUntil([&] { return ToastManager::Instance()->LblBody->Text() == text; })) << sign;
        EXPECT_TRUE(Stage::I().StepUntil([] { return ToastManager::AutoClose <= 0; }));
        Settle();
    }
    EXPECT_EQ(Chara().ProgressSum, 0);

    Main().OpenGlobalMenu();
    Settle();
    Photograph("run-menu-problem");
    EXPECT_EQ(told("menuProblem"), L::S("DC-Alt-BugReportFromHeader"));
}

TEST_F(RoomChoice, WhoWouldHealWithASkillReadsThatItWorksOnlyInFights)
{
    Chara().AddSkill("SK000041");  // Small Flask
    Hero().SetHP(5);
    Enter("SelectRoom");
    QQuickItem *flask = Main().RoomProgress->GridSkillCDs->GridRows.last();
    Tap(flask);
    EXPECT_THAT(Message().toStdString(), testing::HasSubstr("only in fights"));
    Stage::I().Tap(flask);
    Settle();
    EXPECT_NE(Message(), "") << "a second tap doesn't close it";
    Answer(true);

    const QPointF place = Stage::I().MiddleOf(flask);
    Stage::I().Press(place);
    Settle();
    Stage::I().Release(place);
    Settle();
    EXPECT_THAT(Message().toStdString(), testing::HasSubstr("Small Flask")) << "held down it explains itself";
    Answer(true);
    EXPECT_EQ(Message(), "");
    EXPECT_EQ(Hero().HP(), 5);
}

TEST_F(RoomChoice, AColourThatIsNotSeenIsNotTold)
{
    for (const auto &room : Chara().ProgressRooms) room->RemoveAllStates(), room->Closed = false, room->RoomColor = 2;
    Chara().CurrentRoom->RemoveAllStates();
    Chara().RemoveFloorTheme();
    Enter("SelectRoom");
    EXPECT_FALSE(Shows("colorHere") || Shows("floorTheme"));
    Tap("room1/color");
    EXPECT_TRUE(Stage::I().StepUntil([] { return Chara().ProgressSum == 1; }));
}

TEST_F(RoomChoice, ADoorClicksAndThePlaceWhereOneStandsDoesNot)
{
    Enter("SelectRoom");
    NewSounds();
    const auto clicksAt = [](const char *room) {
        Tap(room);
        return !NewSounds().filter("cursor").isEmpty();
    };
    EXPECT_FALSE(clicksAt("room0"));
    EXPECT_TRUE(clicksAt("room3")) << "out of reach, and it says so";
    EXPECT_TRUE(clicksAt("room1"));
}

TEST_F(RoomChoice, TheCampItemAsksFirstAndThenRests)
{
    const ExMasterData *item =
        Masters::GetOneByCond("skill", [](const ExMasterData *row) { return row->CampItem() && row->Cooldown() > 0; });
    ASSERT_TRUE(item);
    Carry(item->ID);
    Enter("SelectRoom");
    TapCampItem();
    Answer(false);
    EXPECT_TRUE(Chara().CampItem->CanUse());
    TapCampItem();
    Answer(true);
    EXPECT_FALSE(Chara().CampItem->CanUse());
    TapCampItem();
    EXPECT_EQ(Message(), L::S("TEXT_CANT_USE_CAMP_ITEM"));
}

TEST_F(RoomChoice, ACampItemThatWouldDoNothingSaysWhyAndStaysReady)
{
    Enter("SelectRoom");
    const auto use = [](const char *item) {
        Carry(item);
        Main().RoomProgress->SetRooms();
        TapCampItem();
        const QString answer = Message();
        const bool asked = !Question().isEmpty();
        Answer(true);
        EXPECT_EQ(Chara().CampItem->CanUse(), !asked);
        return answer.toStdString();
    };
    constexpr auto pack = "SK006007", funnel = "SK006010";
    EXPECT_THAT(use(funnel), testing::HasSubstr("no consumable"));
    Hero().AddNewParam("Earned", 1, 5), Hero().SetCurrentParamList();
    EXPECT_THAT(use(pack), testing::HasSubstr("Spent Effort"));
    Hero().RemoveTempParam("Earned"), Hero().SetCurrentParamList();
    while (Hero().Skills.size() < 5) Chara().AddSkill("SK000001");
    EXPECT_THAT(use(pack), testing::HasSubstr("5 skills"));

    Hero().Skills.removeLast();
    EXPECT_EQ(use(pack), "");
    ASSERT_EQ(Hero().Skills.size(), 5);
    Hero().Skills.removeLast();
    Chara().AddSkill("SK000041");  // Small Flask
    const int uses = Hero().Skills.last()->SkillLevelPlus;
    Chara().AddSpreadCurseValue("FSP00050", 1);
    EXPECT_THAT(use(funnel), testing::HasSubstr("Slow Learner"));
    Chara().SpreadCurses.clear();
    EXPECT_EQ(use(funnel), "");
    EXPECT_EQ(Hero().Skills.last()->SkillLevelPlus, uses + 1);
}

TEST_F(RoomChoice, TheTravelAnvilAlsoRefinesForThoseWhoFindOnlyPlainThings)
{
    Enter("SelectRoom");
    const auto worn = Hero().Equips[0]->States;
    ASSERT_FALSE(worn.isEmpty());
    for (const QString plain : {"Jail", "EFJ00055", "Infinitechance"}) {
        SCOPED_TRACE(plain.toStdString());
        Hero().FoodParamList.clear();
        Hero().AddFoodParam(plain, 1), Hero().SetCurrentParamList();
        Hero().Equips[0]->States.first()->value = 1;
        Carry("SK000033");
        Main().RoomProgress->SetRooms();
        TapCampItem();
        Random::Script({0, 5, 100});  // the weapon, as for level 6
        Answer(true);
        ASSERT_EQ(Hero().Equips[0]->States.size(), worn.size());
        EXPECT_GT(Hero().Equips[0]->States.first()->value, 1);
    }
}

TEST_F(RoomChoice, WhatACampItemDoesShowsAtOnce)
{
    for (const auto &room : Chara().ProgressRooms) room->ClearEvents(), room->RemoveAllStates(), room->Closed = false;
    Chara().ProgressRooms[0]->AddEvent(Run::ROOM_TYPE_BATTLE, 0);
    Hero().SetHP(5);
    Enter("SelectRoom");
    const BattlerVisualCore &panel = *Main().RoomProgress->PlayerVisual;
    const auto use = [](const char *item) {
        Carry(item);
        Main().RoomProgress->SetRooms();
        TapCampItem();
        Answer(true);
        Settle();
    };
    EXPECT_TRUE(panel.LblHP->Text().startsWith("5/")) << panel.LblHP->Text().toStdString();
    use("SK000031");  // Campfire
    EXPECT_GT(Hero().HP(), 5);
    EXPECT_EQ(panel.LblHP->Text(), Hero().VisualHP());

    EXPECT_FALSE(SceneObject::IsActive(panel.States[0]->Object()));
    use("SK006003");  // Spare Lantern
    EXPECT_TRUE(SceneObject::IsActive(panel.States[0]->Object()));

    EXPECT_EQ(Marks(1), QStringList(L::S("WORD_ENEMY")));
    use("SK006006");  // Chalk Map
    EXPECT_EQ(Marks(1), QStringList());
}

TEST_F(RoomChoice, ACampItemThatWorksOnBehindTheDoorCutsNoEvents)
{
    for (const auto &room : Chara().ProgressRooms) room->ClearEvents(), room->RemoveAllStates(), room->Closed = false;
    Chara().ProgressRooms[0]->AddEvent(Run::ROOM_TYPE_SPREAD_CURSE, 0);
    Carry("SK006002");  // Bedroll, in two steps
    Hero().SetHP(5);
    Enter("SelectRoom");
    TapCampItem();
    Stage::I().Tap(Find("ok"));
    Stage::I().Step(3);
    Stage::I().Tap(Find("room1"));
    ASSERT_TRUE(Reach("RoomEvent"));
    for (int i = 0; i < 3; ++i) Chara().CurrentRoom->AddEvent(Run::ROOM_TYPE_CORPSE, 0);
    const auto waiting = Chara().CurrentRoom->NewRoomEvents.size();
    Settle();
    EXPECT_GT(Hero().HP(), 5 + Hero().MaxHP() * 0.15);
    EXPECT_EQ(Chara().CurrentRoom->NewRoomEvents.size(), waiting);
    EXPECT_TRUE(Chara().BattleLogList.isEmpty()) << "which is the last fight's";
}

TEST_F(RoomChoice, KeptTextsComeOneAfterAnother)
{
    for (const char *text : {"first", "second", "second"}) ControllerMain::KeptDialogs.append(text);
    Enter("SelectRoom");
    for (const char *text : {"first", "second", "second"}) {
        EXPECT_EQ(DialogManager::Instance()->LblBody->Text(), text);
        DialogManager::Instance()->CloseDialog();
        Stage::I().Step(2);
    }
    EXPECT_FALSE(SceneObject::IsActive(DialogManager::Instance()->GOPanel));
}

TEST_F(RoomChoice, NoNoticeOfANewFloorTakesThePlaceOfAnother)
{
    const ExMasterData *theme = Masters::GetAll("theme").first();
    Chara().SetFloorTheme(theme);
    Chara().CurrentFloor = 51;
    Chara().AfterProgress = true;
    ControllerMain::KeptDialogs.append("From the last room");
    Enter("SelectRoom");
    for (const QString &text :
        {QString("From the last room"), L::S("DC2-" + theme->ID), L::S("TEXT_ALERT_SCORE_FATIGUE")}) {
        EXPECT_TRUE(Message().contains(text)) << Message().toStdString();
        Answer(true);
    }
    EXPECT_EQ(Message(), "");
}

TEST_F(RoomChoice, ANewStateOfARoomIsExplainedEvenWhenItsEventIsStillToBeDrawn)
{
    const auto room = Chara().ProgressRooms[0];
    room->ClearEvents(), room->RemoveAllStates(), room->Closed = false;
    room->SetRoomState(3);
    room->AddEvent(Run::ROOM_TYPE_EVENT, 0);
    Enter("SelectRoom");
    Tap("room1");
    ASSERT_TRUE(Stage::I().StepUntil([] { return Chara().NewRecentRoomType() == Run::ROOM_TYPE_EVENT_BY_MASTER; }));
    Settle();
    EXPECT_TRUE(Message().contains(room->ThisRoomState()->DispDesc()));
}
