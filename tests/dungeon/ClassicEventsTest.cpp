/*
 * Plays numbered room events on their real screen within a live run. Open puts a single event into
 * the current room's queue, resets the hero and shows it; a test then scripts the draws, taps an
 * answer and looks at hero, save data, text, queue and screen. Draws are mostly scripted after
 * Open, since opening can draw as well. User data is shared and lasts from one pass of a loop to
 * the next, so tests compare with a value noted before or set their counters anew. An answered
 * event usually leaves the queue, and what it brings takes its place or joins behind it.
 */
#include "L.h"
#include "Label.h"
#include "LiveRun.h"
#include "Masters.h"
#include "ServerTimeManager.h"
#include "facilities/RoomVisit.h"

// Events known by their number, answered on their screen one after another.
class ClassicEvents : public LiveRun {
protected:
    using R = RunConstants;
    static Records<StoredRoomEventData> &Queue() { return Chara().CurrentRoom->NewRoomEvents; }
    // A place beyond the end gives an empty text, so a follow-up that never came fails the
    // comparison instead of reading past the list.
    static QString Kind(int place) { return place < Queue().size() ? Queue()[place]->RoomType : ""; }
    // A state that is absent gives 0, so the checks can use this for "gone" as well as for the
    // turns left.
    static int Turns(const char *state)
    {
        for (const auto &timed : Hero().TempParamList)
            if (timed->ParamKey == state) return timed->LastTurn;
        return 0;
    }
    static int Cooldowns() { return Hero().TotalCooldownSum(); }
    // The perk goes into the food list with a value of 1. As in Open, SetCurrentParamList has to
    // follow a change to the lists.
    static void Give(ParamKey perk) { Hero().AddFoodParam(perk, 1), Hero().SetCurrentParamList(); }

    // Leaves exactly one event in the room. Number 0 stands for an event that is still to be drawn
    // when it opens. The lab part is set whatever the number, so that the events that offer one
    // know which it is.
    static void Queue(int number)
    {
        Queue().clear();
        Chara().CurrentRoom->AddEvent(R::ROOM_TYPE_CLASSIC, number);
        Queue()[0]->PickingLabID = Masters::GetFirst("lab")->ID;
    }
    // The room needs a waiting event before the event screen is entered; the healing one is a
    // placeholder that Open replaces.
    void SetUp() override
    {
        LiveRun::SetUp();
        Chara().CurrentRoom->RemoveAllStates();
        Queue(R::ROOM_EVENT_TYPE_HEAL);
        Enter("RoomEvent");
    }
    // In place of the event that is open.
    static void Open(int number)
    {
        Queue(number);
        // States and perks from an earlier row would change the next outcome, as AvoidTrap does
        // with traps.
        Hero().TempParamList.clear(), Hero().FoodParamList.clear(), Hero().SetCurrentParamList();
        // The HP expected later count from this value: 25 after the exploding chest, 50 where
        // nothing happened.
        Hero().SetHP(50);
        Main().OpenCurrentEvent();
    }
};

// Both macros wrap their arguments in a lambda without captures, which converts to the plain
// function pointers in the tables. Such a lambda can reach only static or global names, so a value
// shared between two of them must be static. The variadic form lets commas through.
#define DO(...) [] { __VA_ARGS__; }
#define HOLDS(...) [] { return bool(__VA_ARGS__); }

// Each row opens an event, prepares, accepts, and expects a result and its text. For event 4 the
// first draw parts good from bad at 65, 64 still being a blessing, and the second picks which one.
// For the chest, event 13, a second draw of 79 explodes and 80 is a mimic. Where a trap can be
// avoided, the row checks that nothing was lost.
TEST_F(ClassicEvents, AnAcceptedEventActsAndTellsOfIt)
{
    // Static, because the preparation writes it and the check reads it, and neither lambda can
    // capture.
    static int before = 0;
    const struct {
        int Number;
        void (*Prepare)();
        // The text key without its prefix TEXT_EVENT_.
        const char *Text;
        bool (*Holds)();
    } cases[] = {
        // clang-format off
        {3, DO(), "HEAL_FULL", HOLDS(Hero().HP() == Hero().MaxHP())},
        {3, DO(Random::Script({0, 0})), "SAINT_STATUE_GOD", HOLDS(Turns("Invincible") == 20 && Hero().HP() == 50)},
        {4, DO(Random::Script({0, 0})), "PARAM_GROW_ALL", HOLDS(Hero().FoodVal("IncPower") == 25)},
        {4, DO(Random::Script({0, 1})), "GAIN_REVIVE", HOLDS(Turns("Revive") == 10)},
        {4, DO(Random::Script({0, 2})), "HEAL_FULL", HOLDS(Hero().HP() == Hero().MaxHP())},
        {4, DO(Random::Script({0, 3})), "GAIN_OVERHEAL", HOLDS(Hero().FoodVal("Overheal") == 1)},
        {4, DO(Random::Script({0, 4})), "GAIN_OBSERVATION", HOLDS(Hero().FoodVal("Observation") == 1)},
        {4, DO(Random::Script({0, 5})), "GAIN_LIMITBREAK", HOLDS(Hero().FoodVal("LimitBreak") == 1)},
        {4, DO(Random::Script({0, 6})), "GAIN_BURSTHEAL", HOLDS(Hero().FoodVal("Burstheal") == 1)},
        {4, DO(Random::Script({0, 7})), "GAIN_ESCAPEFOOT", HOLDS(Hero().FoodVal("Escapefoot") == 1)},
        {4, DO(Random::Script({65, 5})), "POWERDW_BIND", HOLDS(Turns("Bind") == 25)},
        {4, DO(Random::Script({65, 7})), "POWERDW_POLLUTION", HOLDS(Turns("Pollution") == 25)},
        {4, DO(Random::Script({64, 8})), "GROW_MAXHP", HOLDS(Hero().FoodVal("MaxHP") == 100)},
        {4, DO(Random::Script({65, 6})), "POWERDW_CONFUSE", HOLDS(Turns("Confuse") == 12)},
        {5, DO(Chara().ProgressRooms[0]->NewRoomEvents = {StoredRoomEventData::CreateInstance("risky", 0)}), "SHORTCUT",
            HOLDS(Chara().ProgressRooms[0]->NewRoomEvents.isEmpty())},
        {21, DO(Chara().ProgressRooms[0]->AddEvent("coapse", 0)), "ALARM", HOLDS(Chara().ProgressRooms[0]->NewRoomEvents.last()->RoomType == "battle")},
        {6, DO(), "MAXHP_GROW_TEMP", HOLDS(Hero().PVal("MaxHPRate") >= 100)},
        {7, DO(), "HIDDEN_CORPSE", HOLDS(Queue().size() == 4 && Kind(3) == "coapse")},
        {8, DO(UserData::SetFreeValue("Glyph", 4)), "LAB", HOLDS(!UserData::HasStrKey("OpenDisaster"))},
        {9, DO(), "MAP", HOLDS(Hero().HasP("Scout"))},
        {10, DO(), "SOUL_VOICE", HOLDS(Turns("Guest") == 25)},
        {13, DO(Random::Script({99, 79, 0.5})), "CHEST_EXPLODE", HOLDS(Hero().HP() == 25)},
        {13, DO(Random::Script({99, 80})), "MIMIC", HOLDS(Kind(1) == "mimic")},
        {14, DO(Hero().AddNewParamAbsolute("Slow", 1, 5)), "FINISH_REST", HOLDS(Hero().HP() == Hero().MaxHP() && !Turns("Slow"))},
        {15, DO(Hero().SetHP(1)), "TOMB_BOMB", HOLDS(Hero().HP() == 1)},
        {15, DO(Give("AvoidTrap")), "AVOID_TOMB_BOMB", HOLDS(Hero().HP() == 50)},
        {16, DO(), "POISON_GUS", HOLDS(Hero().PVal("Poison") == 4)},
        {17, DO(Give("Plating"), Give("AvoidTrap")), "ACID_AVOID", HOLDS(Hero().TempParamList.isEmpty())},
        {17, DO(before = int(Chara().EquipsVal()), Random::Script({0, 0})), "ACID", HOLDS(Chara().EquipsVal() < before)},
        {18, DO(before = Cooldowns(), Random::Script({5})), "PARALYZE", HOLDS(Cooldowns() == before + 5)},
        {18, DO(Give("Idaten"), before = Cooldowns()), "AVOID_PARALYZE_IDATEN", HOLDS(Cooldowns() == before)},
        {19, DO(Chara().CurrentBossRate = 30), "MAZE", HOLDS(Chara().CurrentBossRate == 5)},
        {20, DO(Give("AvoidTrap")), "GRATE", HOLDS(!Turns("Grate"))},
        {22, DO(before = Cooldowns()), "SEAL", HOLDS(Cooldowns() == before + 25)},
        {23, DO(), "LUCKY", HOLDS(Turns("Luck") == 25)},
        {27, DO(before = int(Hero().PVal("Shield"))), "SHIELD", HOLDS(Hero().PVal("Shield") == before + 50)},
        {28, DO(), "DAMAGEUP", HOLDS(Hero().HasP("Enpowered"))},
        {29, DO(), "ARMOR", HOLDS(Turns("DamageReduce") == 25)},
        {31, DO(), "SPEEDUP", HOLDS(Hero().HasP("Speedup"))},
        {32, DO(), "TELEPORT", HOLDS(Hero().HasP("Teleport"))},
        {33, DO(), "GLINT", HOLDS(Turns("Glint") == 15)},
        {34, DO(), "RUMMAGE", HOLDS(Turns("Rummage") == 15)},
        {35, DO(Chara().ProgressSum = 4, Chara().ProgressInFloor = 2), "COFFIN_RESULT_OK", HOLDS(Kind(1) == "corpse-lg")},
        {35, DO(Chara().ProgressSum = 5), "COFFIN_RESULT_NG", HOLDS(Queue().size() == 1)},
        {35, DO(Give("AvoidTrap"), before = Cooldowns()), "COFFIN_RESULT_AVOID", HOLDS(Cooldowns() == before)},
        {37, DO(UserData::SetFreeValue("LITHOGRAPH", 4), Random::Script({8})), "LITHOGRAPH_4", HOLDS(Chara().ProphetBossFloor == 9)},
        {51, DO(), "VURNABLE", HOLDS(Hero().HasP("DamageGain"))},
        {52, DO(), "SLOW", HOLDS(Hero().PVal("Slow") == 2)},
        {53, DO(), "BLEED", HOLDS(Turns("Bleed") == 15)},
        // clang-format on
    };
    for (const auto &[number, prepare, text, holds] : cases) {
        SCOPED_TRACE(text);
        // Rows that script no draws, or fewer than the event asks for, still run the same way each
        // time.
        Random::Seed(1);
        Open(number);
        // Has to come after Open, which would wipe the perks, states and HP set here.
        prepare();
        Tap("answerYes");
        Settle();
        EXPECT_TRUE(holds());
        // Only the end is compared, as the screen may show other text before the result.
        EXPECT_TRUE(Main().LblEvent->Text().endsWith(L::S(QString("TEXT_EVENT_") + text)));
        // With the first button gone, the result cannot be accepted a second time.
        EXPECT_FALSE(Shows("answerYes"));
    }
    Photograph("classic-result");
    // The result of the last row is still on the screen, and the remaining button leads out of it.
    Tap("answerNo");
    EXPECT_TRUE(Reach("SelectRoom"));
}

TEST_F(ClassicEvents, AColdLightNamesTheStatThatItTakes)
{
    const std::pair<const char *, int> stats[] = {
        {"STRRed", 1}, {"DEXRed", 2}, {"INTRed", 3}, {"PIERed", 4}, {"MaxHPDiv", 0}};
    // The order of the list is the order of the draws: 0 brings STRRed and the word with number 1,
    // and 4 brings MaxHPDiv and the word with number 0.
    for (double draw = 0; const auto &[state, stat] : stats) {
        Open(R::ROOM_EVENT_TYPE_LIGHT);
        Random::Script({99, draw++});
        Tap("answerYes");
        EXPECT_EQ(Turns(state), 25) << state;
        EXPECT_TRUE(Main().LblEvent->Text().contains(L::S("WORD_BASE_PARAM_" + QString::number(stat)))) << state;
    }
}

TEST_F(ClassicEvents, TheFifthGlyphOpensDisastersToThoseWhoHaveEarnedThem)
{
    UserData::SetFreeValue("Glyph", 4);
    // The four glyphs alone are not enough: event 8 in the table above starts with the same number
    // and must leave OpenDisaster unset.
    UserData::SetStrKey("KillSatan");
    Open(R::ROOM_EVENT_TYPE_GLYPH);
    Tap("answerYes");
    EXPECT_TRUE(UserData::HasStrKey("OpenDisaster"));
    EXPECT_EQ(Main().Rotater->CurrentIdx, ControllerMain::PANEL_DISASTER);
}

// Accepting stores the part, refusing sells it. Both passes offer the part that Queue gave the
// event, so its SellPrice is the exact gain when it is sold.
TEST_F(ClassicEvents, ALabPartIsKeptOrSold)
{
    const ExMasterData *part = Masters::GetFirst("lab");
    for (const bool keeps : {true, false}) {
        const auto stored = Save().PossLabParts.size();
        const double fragments = UserData::FoD().Current();
        Open(keeps ? R::ROOM_EVENT_TYPE_LAB_PARTS : R::ROOM_EVENT_TYPE_LAB_PARTS_RARE);
        Chara().CurrentRoom->AddEvent(R::ROOM_TYPE_CLASSIC, R::ROOM_EVENT_TYPE_REST);  // the run stays in this room
        Tap(keeps ? "answerYes" : "answerNo");
        // The flag counts as 1 or 0, so a sold part leaves the number as it was.
        EXPECT_EQ(Save().PossLabParts.size(), stored + keeps);
        EXPECT_EQ(UserData::FoD().Current(), fragments + (keeps ? 0 : part->SellPrice()));
        // Only the rest event is left, so the lab event is gone after either answer.
        EXPECT_EQ(Queue().size(), 1);
    }
}

TEST_F(ClassicEvents, ARefusedEventIsOnlyGone)
{
    Open(R::ROOM_EVENT_TYPE_EXPLODE);
    Tap("answerNo");
    ASSERT_TRUE(Reach("SelectRoom"));
    EXPECT_EQ(Hero().HP(), 50);
}

TEST_F(ClassicEvents, AChestPaysOnceOrShowsItsFind)
{
    UserData::GainSoulstone(100);
    Open(R::ROOM_EVENT_TYPE_CHEST);
    // The 9999 misses the find that a 0 in the same place brings further down, and the last 0 hits
    // the payment of 10 on top of the 100.
    Random::Script({0, 9999, 0});
    Tap("answerYes");
    Settle();
    EXPECT_EQ(UserData::CurrentSoulstone(), 110);
    EXPECT_TRUE(RoomVisit::Read("currencies").starts_with("110|")) << RoomVisit::Read("currencies");

    Open(R::ROOM_EVENT_TYPE_CHEST);
    Random::Script({0, 0});
    Tap("answerYes");
    Settle();
    // The find takes the chest's place in the queue and has to be closed before the run can go on.
    EXPECT_EQ(Kind(0), "gainitem");
    ASSERT_EQ(UserData::GainedFood().size(), 1);
    EXPECT_EQ(Main().LblNameGainedItem->Text(), Masters::GetByID(UserData::GainedFood()[0])->DispName());
    Tap("gainedClose");
    EXPECT_TRUE(Reach("SelectRoom", 5));
}

TEST_F(ClassicEvents, AChestsGreatFindsTakeTheirTime)
{
    const double perStone = Masters::Values.DropStone1000MultipleRate;
    for (const auto &[date, amount, wait] :
        {std::tuple{"Stone100", 100, 16 * 3600.}, {"Stone1000", 1000, 100 * perStone}}) {
        const double owned = UserData::CurrentSoulstone();
        // A date in the past makes the great find available again. Taking it moves the date ahead,
        // by 16 hours for the 100 stones.
        UserData::SetPossDate(date, ServerTimeManager::Now().AddHours(-1));
        Open(R::ROOM_EVENT_TYPE_CHEST);
        Give("AvoidTrap");  // then a chest that would bite or burst holds a find
        Random::Script({99, 9999, 9999, 2499, 2499});
        Tap("answerYes");
        EXPECT_EQ(UserData::CurrentSoulstone(), owned + amount);
        // The clock runs on during the test, hence the tolerance of 600 seconds.
        EXPECT_NEAR(UserData::PossDate(date).SecondsSince(ServerTimeManager::Now()), wait, 600) << date;
    }
}

TEST_F(ClassicEvents, AChestsAmuletIsSoldWhenItIsTheSecondOfItsKind)
{
    for (const bool isSecond : {false, true}) {
        const double owned = UserData::CurrentSoulstone();
        Open(R::ROOM_EVENT_TYPE_CHEST);
        // The same seed and the same script in both passes make the same amulet turn up twice. The
        // first is kept and pays nothing, the second pays its selling price.
        Random::Seed(1);
        Random::Script({0, 9999, 9999, 9999, 9999, 0});
        Tap("answerYes");
        ASSERT_EQ(UserData::GainedAmulet().size(), 1);
        const ExMasterData *amulet = Masters::GetByID(UserData::GainedAmulet()[0]);
        EXPECT_EQ(Main().LblNameGainedItem->Text(), amulet->DispName());
        EXPECT_EQ(UserData::CurrentSoulstone(), owned + (isSecond ? amulet->SellPrice() : 0));
    }
}

TEST_F(ClassicEvents, TheStoryOfAJobGoesOnWithEachMeeting)
{
    // Counts the items that have lost all their states. It is static so that the checks in the
    // table can call it.
    static const auto stripped = [] {
        return std::ranges::count_if(Hero().Equips, [](const auto &item) { return item->States.isEmpty(); });
    };
    const struct {
        int Number;
        const char *Counter;
        // The number of meetings before this one. At 9 the dragoon and the dark elf give their
        // job, and the counter then stands at 10.
        int Meetings;
        // Whether the event stays in the queue after the answer instead of making way.
        bool Stays;
        bool (*Holds)();
    } cases[] = {
        // clang-format off
        {30, "EVENT_JOB_SAINT", 0, true, HOLDS(!UserData::HasJob("JB000013"))},
        {30, "EVENT_JOB_SAINT", 3, false, HOLDS(UserData::GetAdventureLogs()[0].contains(L::S("WORD_SAINT_LADY")))},
        {36, "EVENT_JOB_DRAGOON", 5, false, HOLDS(UserData::GetAdventureLogs()[0].contains(L::S("WORD_DRAGOON")))},
        {36, "EVENT_JOB_DRAGOON", 9, true, HOLDS(UserData::HasJob("JB000016"))},
        {40, "EVENT_JOB_DARKELF", 7, false, HOLDS(stripped() == 0)},
        {40, "EVENT_JOB_DARKELF", 2, false, HOLDS(stripped() == 1)},
        {40, "EVENT_JOB_DARKELF", 9, true, HOLDS(UserData::HasJob("JB000018"))},
        {40, "EVENT_JOB_DARKELF", 10, false, HOLDS(true)},
        // clang-format on
    };
    // The rows build on each other, as jobs and lost states remain: the dark elf's row that
    // expects no stripped item has to come before the one that expects one.
    for (const auto &[number, counter, meetings, stays, holds] : cases) {
        SCOPED_TRACE(counter + std::to_string(meetings));
        UserData::SetFreeValue(counter, meetings);
        Open(number);
        Chara().CurrentRoom->AddEvent(R::ROOM_TYPE_CLASSIC, R::ROOM_EVENT_TYPE_REST);  // the run stays in this room
        Tap("answerNo");
        // The waiting rest event makes up the 1, and a story that stays adds itself.
        EXPECT_EQ(Queue().size(), 1 + stays);
        EXPECT_EQ(UserData::FreeVal(counter), meetings + 1);
        EXPECT_TRUE(holds());
    }
}

TEST_F(ClassicEvents, ATeacherGivesTheJobAndNeverHoldsTheRun)
{
    UserData::SetFreeValue("EVENT_JOB_SAINT", 9);
    Open(R::ROOM_EVENT_TYPE_JOB_SAINT);
    Tap("answerNo");
    Settle();
    EXPECT_TRUE(UserData::HasJob("JB000013"));
    ASSERT_EQ(Queue().size(), 1);
    // The teacher is still in the queue after giving the job. With the counter further on, a plain
    // answer must let the run leave the room.
    UserData::SetFreeValue("EVENT_JOB_SAINT", 11);
    Tap("answerNo");
    EXPECT_TRUE(Reach("SelectRoom"));
}

TEST_F(ClassicEvents, APlayersCorpseLeavesAnItemOrASkillBehindWhatWaits)
{
    // The limit lies at 65: a draw of 64 leaves an item to pick, and 65 offers a skill.
    for (const auto &[draw, offer] :
        {std::pair{64, R::ROOM_EVENT_TYPE_PICK_OTHER_EQUIP}, {65, R::ROOM_EVENT_TYPE_CHANGE_SKILL}}) {
        Open(R::ROOM_EVENT_TYPE_REST);
        // The corpse goes in front of the waiting rest event, so it is place 0 that receives the
        // body and is answered. Its offer then lands at place 1, behind the rest.
        Chara().InsertRecentEvent(R::ROOM_TYPE_OPENED_PLAYER_CORPSE);
        Queue()[0]->SetCorpse(ControllerMain::RandomCreatedCharaBattler(), "");
        Random::Script({double(draw)});
        Tap("answerYes");
        Settle();
        ASSERT_EQ(Queue().size(), 2);
        EXPECT_EQ(Queue()[1]->RoomEventType, offer);
    }
}

TEST_F(ClassicEvents, TheOldVaultsLeadToAFindThatIsDrawnOnce)
{
    Queue().clear();
    Chara().CurrentRoom->AddEvent(R::ROOM_TYPE_EVENT_BY_MASTER, 0);
    Queue()[0]->Body = "ES000103";
    Main().OpenCurrentEvent();
    Random::Script({9999, 0});
    Tap("answerYes");
    Settle();
    EXPECT_EQ(Main().LblEvent->Text(), L::S("TEXT_FIND_STATUE"));
    // If the find were drawn again on reopening, this 0 would meet the first draw, which was a
    // 9999 before, and could bring another result. The unchanged text shows that it was kept.
    Random::Script({0});
    Main().OpenCurrentEvent();
    EXPECT_EQ(Main().LblEvent->Text(), L::S("TEXT_FIND_STATUE"));
}

TEST_F(ClassicEvents, WhateverIsDrawnOpensAScreen)
{
    Chara().CurrentFloor = 11;
    // Each 9999 passes over one more candidate, so the 40 passes walk down the list of events that
    // can be drawn.
    for (int misses = 0; misses < 40; ++misses) {
        SCOPED_TRACE(misses);
        Open(R::ROOM_EVENT_TYPE_REST);
        Queue(0);
        // Without this, the text of the rest event opened just before could satisfy the check
        // below.
        Main().LblEvent->SetText("");
        std::deque<double> draws(misses, 9999);
        draws.insert(draws.end(), 2, 0);  // an event that doesn't fit gives way to the next
        Random::Script(draws);
        Main().OpenCurrentEvent();
        Settle();
        ASSERT_EQ(Queue().size(), 1);
        // A missing text would show its key, which has no spaces, so more than five of them mean
        // real sentences. An event of another kind has to have left the event panel for a screen
        // of its own.
        if (Kind(0) == R::ROOM_TYPE_CLASSIC) EXPECT_GT(Main().LblEvent->Text().count(' '), 5);  // no key
        else EXPECT_NE(Main().Rotater->CurrentIdx, ControllerMain::PANEL_EVENT);
    }
}

TEST_F(ClassicEvents, AChestWithTeethFights)
{
    Open(R::ROOM_EVENT_TYPE_CHEST);
    // The draws of the mimic's row in the first table. Once the teeth show, even the refusing
    // button leads into the fight.
    Random::Script({99, 80});
    Tap("answerYes");
    Settle();
    Tap("answerNo");
    ASSERT_TRUE(Reach("SelectPAct"));
    EXPECT_EQ(Foe().ByName, L::S("MasterName-EN000210"));
}

// At the counter value 7 the story has a text of its own, and the answer ends in a fight instead
// of the next choice of rooms.
TEST_F(ClassicEvents, TheDragoonOpensTheWrongDoor)
{
    UserData::SetFreeValue("EVENT_JOB_DRAGOON", 7);
    Open(R::ROOM_EVENT_TYPE_JOB_DRAGOON);
    EXPECT_EQ(Main().LblEvent->Text(), L::S("TEXT_EVENT_JOB_DRAGOON_7"));
    Tap("answerNo");
    ASSERT_TRUE(Reach("SelectPAct"));
    EXPECT_EQ(Foe().ByName, L::S("MasterName-EN000010"));
}
