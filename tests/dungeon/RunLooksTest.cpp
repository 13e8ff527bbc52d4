#include "BrackwellInitializer.h"
#include "ExDropdownManager.h"
#include "L.h"
#include "Label.h"
#include "LiveRun.h"
#include "Random.h"
#include "ServerTimeManager.h"
#include "ToastManager.h"
#include <gmock/gmock.h>

// What the screens of a run tell at a glance. Their pictures are taken by the tour in tests/screens.
class RunLooks : public LiveRun {
protected:
    void SetUp() override
    {
        LiveRun::SetUp();
        UserData::SetFreeValue("RoomTutorial-SkillMod", 1);
        Chara().CurrentRoom->ClearEvents();
    }
    static QString Read(const char *path) { return qobject_cast<Label *>(Find(path))->ReadText(); }
    static void Visit(const QString &state)  // anew: the scene before may be in that state already
    {
        Scenes::I().Load("main");
        Settle();
        ASSERT_TRUE(Reach(state));
        Settle();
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

TEST_F(RunLooks, DoorsTellOfEmptinessAndDanger)
{
    LayOut("", Run::ROOM_TYPE_BOSS);
    EXPECT_TRUE(Shows("room1/emptiness") && !Shows("room2/emptiness") && Shows("room2/warning"));
    Chara().CurrentFloor = 2;
    LayOut(Run::ROOM_TYPE_ROAMER, Run::ROOM_TYPE_CORPSE);
    EXPECT_TRUE(Shows("room1/warning") && !Shows("room2/warning"));
    LayOut(Run::ROOM_TYPE_CONQUEST, Run::ROOM_TYPE_PROPHET);
    EXPECT_TRUE(Shows("room1/warning") && Shows("room2/warning"));
    Main().OpenCharaMenu();
    Settle();
    Tap("effectsPages/tab2");
    EXPECT_EQ(Main().param_phase, 2);
}

TEST_F(RunLooks, ADoorWithAStateAloneIsQuietWhereThatDoesNothing)
{
    const auto isQuiet = [](const char *state, const char *event = "") {
        LayOut(event, "");
        Chara().ProgressRooms[0]->SetRoomState(int(Masters::GetOneByKey("roomstate", "ParamKey", state)->Order()));
        Main().RoomProgress->SetRooms();
        Settle();
        return Shows("room1/emptiness");
    };
    EXPECT_TRUE(isQuiet("RoomBless") && isQuiet("RoomTorch"));
    EXPECT_FALSE(isQuiet("RoomBless", Run::ROOM_TYPE_BATTLE));
    EXPECT_FALSE(isQuiet("RoomLocked")) << "heals";
    EXPECT_FALSE(isQuiet("RoomBranch")) << "leads to four more rooms";
    EXPECT_FALSE(isQuiet("RoomLeaf") || isQuiet("RoomWhite")) << "hide the next doors";
    EXPECT_FALSE(isQuiet("RoomClosed")) << "nobody knows what is behind it";
    Hero().AddFoodParam("EFL00075", 1), Hero().SetCurrentParamList();
    EXPECT_FALSE(isQuiet("RoomTorch")) << "Light Fingers find something there";
    Chara().CurrentRoom->SetRoomState(int(Masters::GetOneByKey("roomstate", "ParamKey", "RoomLeaf")->Order()));
    EXPECT_FALSE(isQuiet("RoomBless")) << "unseen";
}

TEST_F(RunLooks, AKillIsWorthWhatTheDoorToItTells)
{
    constexpr int plain = 100;  // any enemy of the first floor
    static const QRegularExpression change("[+-]\\d+(?=%)");
    const auto told = [] { return change.match(Message()).captured().toInt(); };
    for (const char *state : {"RoomTorch", "RoomBurn", "RoomPeace", "RoomTrial", "RoomExtreme"}) {
        SCOPED_TRACE(state);
        Run::CurrentChara = std::make_shared<StoredCharaData>();
        Chara().Init("Agnes", "JB000001", "", "", "");
        LayOut(Run::ROOM_TYPE_BATTLE, "");
        Chara().ProgressRooms[0]->SetRoomState(int(Masters::GetOneByKey("roomstate", "ParamKey", state)->Order()));
        Stage::I().StepUntil([] { return !PointerArea::IsUnread(Find("room1")); });
        const QPointF door = Stage::I().MiddleOf(Find("room1"));
        Stage::I().Press(door);
        Settle();
        Stage::I().Release(door);
        Settle();
        const int atTheDoor = told();
        Answer(true);

        Tap("room1");
        ASSERT_TRUE(Stage::I().StepUntil([] { return !Message().isEmpty(); }));
        EXPECT_EQ(told(), atTheDoor) << "explained on entering";
        Answer(true);
        ASSERT_TRUE(Reach("SelectPAct"));
        Foe().SetHP(0);
        Stage::I().Tap(Find("skills")->childItems().first());
        ASSERT_TRUE(Stage::I().StepUntil([] { return State() == "SelectRoom" || State() == "RoomEvent"; }));
        EXPECT_EQ(Chara().CurrentScore, plain + atTheDoor);
    }
}

TEST_F(RunLooks, AQuietPassageLeavesNothingBehindThatAnEmptyRoomDoesNot)
{
    Hero().AddFoodParam("STR", 3), Hero().SetCurrentParamList();
    for (const auto &skill : Hero().Skills) skill->LastCooldown = 12;
    const auto before = Run::CurrentChara;
    const auto walkThrough = [&](const ExMasterData *state) {
        Run::CurrentChara = Json::DeepCopy(*before);
        for (const ExMasterData *here : {state, static_cast<const ExMasterData *>(nullptr)}) {
            StoredRoomData &room = *Chara().ProgressRooms[0];
            room.ClearEvents(), room.RemoveAllStates(), room.Closed = false;
            if (here) room.SetRoomState(int(here->Order()));
            Random::Seed(1);
            Chara().GoProgressRoom(0);
        }
        return Json::Write(Hero().Skills) + Json::Write(Hero().FoodParamList) + Json::Write(Hero().TempParamList)
             + Json::Write(Chara().ProgressRooms) + QByteArray::number(Chara().ProgressInFloor);
    };
    const QByteArray empty = walkThrough(nullptr);
    int quiet = 0;
    for (const ExMasterData *state : Masters::GetAll("roomstate")) {
        StoredRoomData room;
        room.SetRoomState(int(state->Order()));
        if (!room.IsQuiet()) continue;
        ++quiet;
        EXPECT_EQ(walkThrough(state), empty) << qPrintable(state->ParamKey());
    }
    EXPECT_GT(quiet, 0);
}

TEST_F(RunLooks, TheOpeningShowsWhoGoesDownAboveItsTexts)
{
    for (const ExMasterData *dungeon : Masters::GetAll("dungeon")) {
        SCOPED_TRACE(qPrintable(dungeon->ID));
        Chara().ThisDungeonTypes = int(dungeon->Order());
        Scenes::I().Load("main");
        ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("opening") && !IsCovered(); }));
        Stage::I().Step(60);  // until the adventurer stands on the ground
        const DungeonImageVisuals &window = *Main().DungeonVisual;
        const auto place = [](const QQuickItem *item) { return item->mapRectToScene(item->boundingRect()); };
        EXPECT_EQ(window.ImgAdventurer->Name(), Hero().DispImage);
        EXPECT_LT(place(window.ImgAdventurer).bottom(), place(window.LblName).top() + 1);
    }
}

TEST_F(RunLooks, AtAnySpeedTheAdventurerIsLoweredAndTheRopeGoneBeforeTheOpeningCloses)
{
    const auto feet = [] {
        const QQuickItem *adventurer = Main().DungeonVisual->ImgAdventurer;
        return adventurer->mapToScene({0, adventurer->height()}).y();
    };
    const std::pair<const char *, void (*)()> paces[] = {
        {"as it comes", [] {}},
        {"always double", [] { UserData::SetStrKey(UserData::KEY_SAVE_FLG_BATTLE_SPEED_ALWAYS); }},
        {"by itself", [] { BrackwellInitializer::UseAutoTest = true, ServerTimeManager::ResetTotalTimeScale(); }},
    };
    for (const auto &[pace, begin] : paces) {
        SCOPED_TRACE(pace);
        begin();
        Scenes::I().Load("main");
        ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("opening") && Shows("rope"); }));
        const double high = feet();
        double low = 0;
        bool hangs = true;
        ASSERT_TRUE(Stage::I().StepUntil([&] {
            if (!IsCovered()) low = feet(), hangs = Shows("rope");
            return !Shows("opening");
        }));
        EXPECT_GT(low, high + 100);
        EXPECT_FALSE(hangs);
    }
}

TEST_F(RunLooks, EachFloorHasSceneryOfItsOwnNearerThanTheLast)
{
    Visit("SelectRoom");
    QStringList seen;
    double width = 0;
    for (int floor = 1; floor <= 8; ++floor) {
        Chara().CurrentFloor = floor;
        Stage::I().Step(2);
        const auto *scenery = qobject_cast<Picture *>(Find("scenery"));
        EXPECT_GT(scenery->width(), std::exchange(width, scenery->width())) << floor;
        EXPECT_FALSE(scenery->IsBlank() || seen.contains(scenery->Name())) << floor;
        seen.append(scenery->Name());
    }
}

TEST_F(RunLooks, TheOpeningStaysWhileItIsHeld)
{
    Scenes::I().Load("main");
    ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("opening") && !IsCovered(); }));
    Stage::I().Press({225, 400});
    Stage::I().Step(600);
    EXPECT_TRUE(Shows("opening"));
    Stage::I().Release({225, 400});
    EXPECT_TRUE(Reach("SelectRoom", 3));
}

TEST_F(RunLooks, ARunThatGoesOnInANewWeekIsShownItsOwnRules)
{
    const ExMasterData *dungeon = Masters::GetByID("DG800002");
    const auto rulesOf = [&](int seed) {
        QStringList rules;
        for (const auto &[key, amount] : dungeon->ThisDungeonValueListForHunt(seed)) rules.append(L::S("Desc-" + key));
        return rules;
    };
    const QStringList ofThisWeek = rulesOf(UserData::SeedForWeeklyDungeon(true));
    const auto isOfThisWeek = [&](const QString &rule) { return ofThisWeek.contains(rule); };
    Chara().ThisDungeonTypes = int(dungeon->Order());
    while (std::ranges::any_of(rulesOf(Chara().SeedForDungeon), isOfThisWeek)) ++Chara().SeedForDungeon;
    Visit("SelectRoom");
    const QString shown = Main().DungeonVisual->LblBody->Text();
    const QStringList own = rulesOf(Chara().SeedForDungeon) + QStringList(L::S("Desc-DefStat:Experience"));
    for (const QString &rule : own)
        EXPECT_TRUE(shown.contains(rule, Qt::CaseInsensitive)) << qPrintable(rule + " in " + shown);
    for (const QString &rule : ofThisWeek) EXPECT_FALSE(shown.contains(rule, Qt::CaseInsensitive)) << qPrintable(rule);
}

TEST_F(RunLooks, TheLogCallsAHitWithoutDamageBlocked)
{
    MeetEnemy();
    Enter("SelectPAct");
    Hero().AddPopupVisual(L::CL("-0", "F00"));
    Tap("log");
    QString log;
    for (const auto &row : ExDropdownManager::Instance()->Grid->GridRows)
        for (const Label *label : row->findChildren<Label *>()) log += label->ReadText();
    EXPECT_TRUE(log.contains("Blocked") && !log.contains("-0")) << qPrintable(log);
}

TEST_F(RunLooks, EachEffectStandsOnOneLineWithItsSumAndTheStoryNamesThem)
{
    const auto item = [](std::initializer_list<const char *> effects) {
        const auto made = std::make_shared<StoredEquipData>();
        made->ThisPos = 0;
        for (const char *id : effects) made->States.append(Masters::GetByID(id)->StateFromThis());
        return made;
    };
    const char *strength = "EF000001", *dexterity = "EF000002", *piety = "EF000004";
    Hero().Equips[0] = item({piety, strength});
    const auto offer = StoredRoomEventData::CreateInstance(
        Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_CHANGE_EQUIP, item({strength, dexterity, strength}));
    offer->PickingPos = 0;
    Chara().CurrentRoom->AddEvent(offer);
    Visit("RoomEvent");

    QMap<int, QString> lines;
    for (const QQuickItem *side : Find("comparison")->childItems())
        for (const QQuickItem *row : side->childItems()) {
            if (!row->opacity()) continue;
            const QPointF place = row->mapToItem(side->parentItem(), QPointF());
            QString &line = lines[int(place.y() / row->height())];
            const QString words = row->property("words").toString();
            line = place.x() < 100 ? '<' + words + line : line + '>' + words;
        }
    EXPECT_EQ(lines.values().join(' ').toStdString(), "<Piety+4>Dexterity+4 <Strength+4>Strength+8");

    Tap("takeEquip");
    EXPECT_THAT(std::prev(Chara().AdvLog.end())->toStdString(), testing::HasSubstr("Equipment (Weapon: Strength"));
}

TEST_F(RunLooks, AnOfferedSkillTellsItsCooldownWithItsMod)
{
    const auto isLaboring = [](const ExMasterData *mod) { return mod->ParamKey() == "Laboring"; };  // 5 turns more
    Chara().CurrentRoom->AddEvent(Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_CHANGE_SKILL);
    StoredRoomEventData &offer = *Chara().CurrentRoom->Recent();
    offer.PickingSkillID = "SK003019";
    offer.PickingSkillModID = Masters::GetOneByCond("skillmod", isLaboring)->ID;
    offer.PickingPos = ControllerMain::SKILL_ADDED;
    Visit("RoomEvent");
    EXPECT_EQ(Read("fullCooldown").toInt(), offer.ThisSkill()->Cooldown() + 5);
}

TEST_F(RunLooks, AnEventShowsHealthAndOutcome)
{
    Hero().SetHP(10);
    Chara().CurrentRoom->AddEvent(Run::ROOM_TYPE_EVENT_BY_MASTER, 0);
    Chara().CurrentRoom->Recent()->Body = "ES000001";  // a cot
    Enter("RoomEvent");
    EXPECT_THAT(Find("eventHealth")->property("text").toString().toStdString(), testing::StartsWith("HP 10/"));
    Tap("answerNo");
    EXPECT_TRUE(ToastManager::Instance()->LblBody->Text().contains("HP +" + QString::number(Hero().HP() - 10)));
}

TEST_F(RunLooks, AnEventThatCantBePaidAnyMoreIsDeclined)
{
    const std::pair<const char *, const char *> scenes[] = {{"ES000026", "TEXT_NOT_ENOUGH_STONES"},
        {"ES000006", "TEXT_NOT_ENOUGH_FOD"}, {"ES000096", "TEXT_NOT_ENOUGH_SHARDS"}};
    for (const auto &[scene, refusal] : scenes) {
        SCOPED_TRACE(scene);
        Chara().CurrentRoom->ClearEvents();
        Chara().CurrentRoom->AddEvent(Run::ROOM_TYPE_EVENT_BY_MASTER, 0);
        Chara().CurrentRoom->Recent()->Body = scene;
        Enter("RoomEvent");
        Tap("answerYes");
        EXPECT_TRUE(ToastManager::Instance()->LblBody->Text().contains(L::S(refusal)));
        EXPECT_EQ(UserData::CurrentSoulstone(), 0);
        EXPECT_EQ(UserData::FoD().Current(), 0);
        EXPECT_EQ(UserData::GoldenShard().Current(), 0);
        ASSERT_TRUE(Reach("SelectRoom"));
    }
}

TEST_F(RunLooks, TheEndNamesTheKillerAndTheFigures)
{
    UserData::LoseFreeRebirthPoss(UserData::NumFreeRebirthPoss());
    Hero().SlayerName = "Well Rat", Hero().SlayerCauseName = "Gnaw";
    Chara().AddStatisticValue("DAMAGETOTAL", 12345);
    Chara().AdvLog = QStringList(300, "Slain: Unpaid Mason");
    Enter("SelectRoom");
    Main().OpenGameOverView();
    Settle();
    EXPECT_TRUE(Find("fate")->property("text").toString().contains("Well Rat"));
    EXPECT_EQ(Find("DAMAGETOTAL")->property("text").toString(), "12,345");
    EXPECT_LT(Stage::I().MiddleOf(Find("DAMAGETOTAL")).y(), 600) << "below a long story nobody finds it";
    Tap("share");
    ASSERT_EQ(Machine::I().OpenedLinks.size(), 1);
    EXPECT_TRUE(Machine::I().OpenedLinks[0].contains("Agnes%20%28Gravedigger%29%20ended%20on%20floor%201"));
    Tap("revive");
    EXPECT_THAT(Question().toStdString(), testing::HasSubstr("100 short"));
    Answer(false);
    Main().OpenComment();
    Settle();
    EXPECT_TRUE(Find("lastWords")->hasFocus());
}

TEST_F(RunLooks, ANewBestStandsOverTheScoreAlsoWhenThePageOpensAgain)
{
    UserData::SetFreeValue("BestScore", 100);
    Chara().CurrentScore = 99;
    Enter("SelectRoom");
    Main().OpenGameOverView();
    EXPECT_EQ(Find("record")->property("text").toString(), "");
    Chara().CurrentScore = 101;
    for (int opened = 0; opened < 2; ++opened) {
        Main().OpenGameOverView();
        Stage::I().Step(50);  // it is still coming
        Main().Rotater->OpenPanel(ControllerMain::PANEL_ROOMS);
        Main().OpenGameOverView();
        Stage::I().Step(120);
        const QQuickItem *record = Find("record");
        EXPECT_TRUE(record->property("text").toString().contains("Best!"));
        EXPECT_EQ(record->scale(), 1);
    }
}

TEST_F(RunLooks, WhatWasToldBeforeTheEndWaitsUntilItsPageIsLeftButATapIsAnsweredAtOnce)
{
    const auto told = [] { return Shows("toast") ? ToastManager::Instance()->LblBody->Text() : QString(); };
    for (const char *text : {"It was deep", "It was dark"}) ToastManager::AddBody(text);
    UserData::SetFreeValue("RebirthPoss", 1);
    Hero().SetHP(0);
    Enter("GameOver");
    Stage::I().Step(300);
    EXPECT_EQ(told(), "");
    Machine::I().OpenLink = [](const QString &) { return false; };
    Tap("share");
    EXPECT_TRUE(told().contains("intent/tweet")) << "where the link is now";
    Stage::I().Step(300);
    EXPECT_EQ(told(), "");
    Tap("revive");
    Answer(true);
    for (const char *text : {"It was deep", "It was dark"})
        EXPECT_TRUE(Stage::I().StepUntil([&] { return told() == text; }, 6)) << text;
}
