/*
 * Checks what one step from room to room does to a run: which rooms come next, what heals or rests
 * on the way, which events and foes turn up, and what score and stones are worth. A test arranges
 * the global Run::CurrentChara through the fixture's short helpers, walks with Go and reads the
 * outcome from the same object. The larger tests are tables of a name, an action and an expected
 * number for Check, so truth values and pairs of counters are folded into one number. A test that
 * needs a fresh run within its body calls SetUp again.
 */
#include "battle/FightTest.h"
#include "masterdata/SmallTables.h"

// Moves from room to room. The hero stands in an empty room of floor 3; six empty rooms lie ahead.
class ProgressTest : public FightTest {
protected:
    // The base fixture has to come first, because the other lines change the run that it leaves in
    // Run::CurrentChara. The rooms are appended, so indices 0 to 5 are right only if the list was
    // empty before.
    void SetUp() override
    {
        FightTest::SetUp();
        Chara().CurrentEnemyBattler.reset();
        Chara().CurrentFloor = 3;
        for (int i = 0; i < 6; ++i) Chara().ProgressRooms.append(std::make_shared<StoredRoomData>());
    }
    static StoredCharaData &Chara() { return *Run::CurrentChara; }
    static StoredRoomData &Next() { return *Chara().ProgressRooms[0]; }
    // A room keeps its state as the Order number of a row in "roomstate", so tests name the row by
    // its ParamKey and look the number up.
    static int StateNumber(const char *key) { return int(Masters::GetOneByKey("roomstate", "ParamKey", key)->Order()); }
    // Leave and Enter act on the two ends of the same step: Leave marks the room the hero stands
    // in, Enter the first room ahead, into which Go then walks. Both must come before Go.
    static void Leave(const char *state) { Chara().CurrentRoom->RoomState = StateNumber(state); }
    static void Enter(const char *state) { Next().RoomState = StateNumber(state); }
    static void Meet(const char *event) { Next().AddEvent(event, 0); }
    static void Go() { Chara().GoProgressRoom(0); }

    // "battle,coapse - !conquest": the events of each room ahead, "!" before the closed ones.
    static std::string Ahead()
    {
        QStringList rooms;
        for (const auto &room : std::as_const(Chara().ProgressRooms)) {
            QStringList events;
            for (const auto &event : room->NewRoomEvents) events.append(event->RoomType);
            // A room without events still gives a word, "-" or "!-", so the position of a word in
            // the line is the index of the room.
            rooms.append((room->Closed ? "!" : "") + (events.isEmpty() ? "-" : events.join(',')));
        }
        return rooms.join(' ').toStdString();
    }
};

// The list ahead is made of pairs: 0 and 1 are the next doors, 2 and 3 lie behind door 0, 4 and 5
// behind door 1. For index 1, mid(2 + 2 * 1, 2) takes the old rooms 4 and 5, which must now stand
// in front, and the list is filled up to six again.
TEST_F(ProgressTest, TheRoomsBehindTheChosenOneComeNext)
{
    for (const int index : {0, 1}) {
        SetUp();
        // The copied list holds the same room pointers, so the comparisons below ask for the very
        // same rooms and not for equal ones.
        const auto ahead = Chara().ProgressRooms;
        Chara().LastMessage = "old news";
        Chara().GoProgressRoom(index);
        EXPECT_EQ(Chara().CurrentRoom, ahead[index]);
        EXPECT_EQ(Chara().ProgressRooms.mid(0, 2), ahead.mid(2 + 2 * index, 2));
        EXPECT_EQ(Chara().ProgressRooms.size(), 6);
        EXPECT_EQ(Chara().LastMessage, "");
    }
    // Index 3 lies beyond the two doors. Such a step leaves eight rooms ahead, and an ordinary one
    // brings the list back to six.
    Chara().GoProgressRoom(3);
    EXPECT_EQ(Chara().ProgressRooms.size(), 8) << "who went further sees more";
    Chara().GoProgressRoom(1);
    EXPECT_EQ(Chara().ProgressRooms.size(), 6);
}

// A refusal must come before anything is changed, so the whole run is compared as JSON. The
// indices -1 and 6 are the neighbours of the valid range 0 to 5.
TEST_F(ProgressTest, RefusesARoomThatIsNotThere)
{
    const QByteArray before = Json::Write(Chara());
    for (const int index : {-1, 6}) EXPECT_ANY_THROW(Chara().GoProgressRoom(index));
    Chara().ProgressRooms[2] = nullptr;
    EXPECT_ANY_THROW(Chara().GoProgressRoom(2));
    // A new empty room replaces the null one, so a difference in the JSON could only come from the
    // refused steps.
    Chara().ProgressRooms[2] = std::make_shared<StoredRoomData>();
    EXPECT_EQ(Json::Write(Chara()), before);
}

// The state of the room being left decides how far a step leads: 1 as a rule, 11 (1 + 10) out of
// RoomDrown, 21 (1 + 20) out of RoomTrace. RoomMaze throws the hero from 10 back to 6, but with a
// ProgressSum of 150 the same step reaches 11. In the reroll row, 104 stands for 1 free reroll
// times 100 plus 4 costed ones.
TEST_F(ProgressTest, WhatTheWalkDoes)
{
    const auto gone = [] {
        Go();
        return double(Chara().ProgressInFloor);
    };
    // A static local can be named inside a lambda without being captured, which a plain local
    // could not.
    static const auto Walked = gone;
    // clang-format off
    const Answer answers[] = {
        {"one room", WHEN(return Walked()), 1},
        {"out of the water", WHEN(Leave("RoomDrown"); return Walked()), 11},
        {"along tracks", WHEN(Leave("RoomTrace"); return Walked()), 21},
        {"in a maze", WHEN(Leave("RoomMaze"); Chara().ProgressInFloor = 10; return Walked()), 6},
        {"in a maze, after long enough", WHEN(Leave("RoomMaze"); Chara().ProgressInFloor = 10; Chara().ProgressSum = 150; return Walked()), 11},
        {"bosses come nearer", WHEN(Go(); return Chara().CurrentBossRate), 6},
        {"sooner for the fast", WHEN(Give(hero, "Dash", EffectRows::Row("Dash")->NeedLevel2()); Go(); return Chara().CurrentBossRate), 15},
        {"it heals a little", WHEN(hero->SetHP(10); Go(); return hero->HP()), 12},
        {"after a fight, too", WHEN(Give(hero, "Fallenfaith"); hero->SetShield(0); hero->HealHP(1); Go(); return hero->Shield()), 3},
        {"by perks more", WHEN(hero->SetHP(10); Give(hero, "Healbymove", 5); Give(hero, "HealbymovePer", 10); Go(); return hero->HP()), 23},
        {"not when cursed", WHEN(hero->SetHP(10); Curse("FSP00041"); Go(); return hero->HP()), 10},
        {"it never kills", WHEN(GiveFor(hero, "DelayDamage", 500, 1); Go(); return hero->HP()), 1},
        {"sleep behind a lock", WHEN(hero->SetHP(1); Leave("RoomLocked"); Go(); return hero->HP()), 50},
        {"skills rest", WHEN(const auto skill = Hold(hero, "SK000001", 9); Go(); return skill->LastCooldown), 8},
        {"prepared ones more", WHEN(const auto skill = Hold(hero, "SK000001", 9); Give(hero, "Preparation", 5); Go(); return skill->LastCooldown), 5},
        {"behind a cliff less", WHEN(const auto skill = Hold(hero, "SK000001", 9); Leave("RoomCliff"); Go(); return skill->LastCooldown), 11},
        {"glyphs teach", WHEN(const auto skill = Hold(hero, "SK000001"); Leave("RoomGlyph"); Go(); return skill->SkillLevelPlus), 1},
        {"good sleep cures", WHEN(Give(hero, "GoodSleep"); GiveFor(hero, "Slow", 2, 20); Go(); return hero->PVal("Slow")), 0},
        {"rerolls", WHEN(Go(); return Chara().FreeReroll * 100 + Chara().CostedReroll), 104},
        {"no rerolls for some", WHEN(Give(hero, "EFL00079"); Go(); return Chara().LastRerollNum()), 0},
    };
    // clang-format on
    Check(answers);
}

// Where only the start or the end of the line is compared, the other rooms may hold whatever the
// step has drawn for them.
TEST_F(ProgressTest, SomeRoomsShapeTheWayAhead)
{
    Chara().CharaBattler->AddFoodParam(
        "Stealth", EffectRows::Row("Stealth")->NeedLevel2());  // few events by themselves
    hero->SetCurrentParamList();
    // Builds six new rooms and drops the foe each time, so that what one state has put ahead is
    // not taken for the work of the next. The hero and the free values carry over between calls.
    const auto after = [&](const char *state) {
        Chara().ProgressRooms.clear();
        for (int i = 0; i < 6; ++i) Chara().ProgressRooms.append(std::make_shared<StoredRoomData>());
        Chara().CurrentEnemyBattler.reset();
        Enter(state);
        Go();
        return Ahead();
    };
    EXPECT_EQ(after("RoomExtreme"), "conquest conquest conquest conquest conquest conquest");
    EXPECT_THAT(after("RoomUrn"), testing::EndsWith("pcorpse pcorpse pcorpse"));
    // Read room by room: 0 and 1 hold "coapse" and 0 is closed, 2 is closed as well. The pattern
    // ends at the "!", so the event of room 2 is left open.
    EXPECT_THAT(after("RoomChamber"), testing::StartsWith("!coapse coapse !"));
    EXPECT_THAT(after("RoomNest"), testing::EndsWith(" conquest"));
    UserData::SetFreeValue("Glyph", 5);
    EXPECT_THAT(after("RoomNest"), testing::EndsWith(" disaster"));
    after("RoomForked");
    // Rooms 2 and 4 are the first of the pairs behind door 0 and door 1, so whichever door is
    // taken, one of the following two is shut.
    EXPECT_TRUE(Chara().ProgressRooms[2]->Closed && Chara().ProgressRooms[4]->Closed);

    // Both rooms behind door 0 are shut by hand, and Go takes door 0, so they become the next two
    // doors. The step has to open one: the old room 3, now at index 1.
    Chara().ProgressRooms[2]->Closed = Chara().ProgressRooms[3]->Closed = true;
    Go();
    EXPECT_TRUE(Chara().ProgressRooms[0]->Closed);
    EXPECT_FALSE(Chara().ProgressRooms[1]->Closed) << "there is always a way on";
}

// A condition that holds counts as 1. In the illusion's row the 1 is size() + 10 * HasP: one perk
// is left and it is not Pocketwatch. Had the old one stayed alone, the sum would be 11.
TEST_F(ProgressTest, SomeRoomsChangeTheAdventurer)
{
    // clang-format off
    const Answer answers[] = {
        {"forgetful air", WHEN(Give(hero, "Guts"); Enter("RoomDispel"); Go(); return hero->FoodParamList.size()), 0},
        {"an illusion takes one and gives one", WHEN(Give(hero, "Pocketwatch"); Enter("RoomIllusion"); Go(); return hero->FoodParamList.size() + 10 * hero->HasP("Pocketwatch")), 1},
        {"a grave holds something", WHEN(Enter("RoomGrave"); Go(); return Chara().NewRecentRoomType() == "corpse-eq" && hero->HasP("EF000188")), 1},
        {"fights that a watch makes miss", WHEN(Give(hero, "Pocketwatch"); Meet("battle"); Meet("coapse"); Go(); return Chara().NewRecentRoomType() == "coapse"), 1},
        {"missions count the room's colour", WHEN(UserData::ThisData()->Missions.AddNew(Masters::GetByID("MS000221")); Next().RoomColor = 1; Go(); return UserData::ThisData()->Missions.Values["MS000221"]), 1},
        {"colours are counted", WHEN(Next().RoomColor = 7; Go(); return Chara().MiasmaColors.value(7)), 1},
    };
    // clang-format on
    Check(answers);
}

TEST_F(ProgressTest, WhoWaits)
{
    // The pointer is borrowed from the run and good only while CurrentEnemyBattler stays the same;
    // null means that nobody waits. The BossFlg numbers expected below are those that KindOf in
    // RandomRun turns into names.
    static const auto Foe = [](const char *event) {
        Meet(event);
        Go();
        return Chara().CurrentEnemyBattler.get();
    };
    // clang-format off
    const Answer answers[] = {
        {"nobody in a quiet room", WHEN(Go(); return Chara().CurrentEnemyBattler != nullptr), 0},
        {"nobody yet before the boss of a dungeon", WHEN(return Foe("d-boss") != nullptr), 0},
        {"a common enemy's level", WHEN(return Foe("battle")->Level()), 7},
        {"a common enemy lacks no skill", WHEN(const auto *met = Foe("battle"); return met->ThisEnemy()->PossSkillData().size() - met->Skills.size()), 0},
        {"a common enemy is no boss", WHEN(return Foe("battle")->IsBoss), 0},
        {"a boss is one", WHEN(return Foe("boss")->IsBoss), 1},
        {"what a boss is worth", WHEN(return Foe("boss")->PossScore()), 5000},
        {"a conqueror", WHEN(return Foe("conquest")->ThisEnemy()->BossFlg()), 3},
        {"a disaster", WHEN(return Foe("disaster")->ThisEnemy()->BossFlg()), 4},
        {"a season's boss", WHEN(return Foe("seasonboss")->ThisEnemy()->BossFlg()), 9},
        {"a disaster in the boss's place", WHEN(Curse("FSP00046"); return Foe("boss")->ThisEnemy()->BossFlg()), 4},
        {"a treasure's guard leaves a legend", WHEN(Enter("RoomTreasure"); Foe("conquest"); return Chara().CurrentRoom->NewRoomEvents.last()->RoomType == "corpse-lg"), 1},
    };
    // clang-format on
    Check(answers);
}

TEST_F(ProgressTest, BossesOfTheFirstFloorsGrowIntoTheirHitPoints)
{
    for (const int floor : {1, 8, 11}) {
        SetUp();
        Chara().CurrentFloor = floor;
        Meet("boss");
        Go();
        const StoredBattlerData &boss = *Chara().CurrentEnemyBattler;
        // The full hit points follow from the enemy's row and the level that the boss was given.
        // On floor 1 it gets 11/32 of them, rounded: 3200 would become 1100. On floors 8 and 11 it
        // must have them all.
        const double whole =
            StoredBattlerData::LevelRatedValue(boss.ThisEnemy()->HP(), boss.Level(), boss.ThisEnemy()->DefaultLevel());
        EXPECT_EQ(boss.MaxHP(), floor == 1 ? std::nearbyint(whole * 11 / 32) : whole) << floor;
        EXPECT_EQ(boss.HP(), boss.MaxHP());
    }
}

TEST_F(ProgressTest, SaysWhichEnemyIsMissing)
{
    // Gives the text of the exception, or an empty string if the step went through, so a step that
    // does not throw fails the comparison too.
    const auto failure = [] {
        Chara().CurrentFloor = 25;  // no place in the order of floor bosses
        Meet("boss");
        try {
            Go();
        } catch (const std::exception &failure) {
            return std::string(failure.what());
        }
        return std::string();
    };
    EXPECT_EQ(failure(), "[GoProgressRoom] No Enemy found! @meNzyJWl");
    // The first failure has to be provoked before this curse, which sends the search to the
    // disasters. With an enemy table that has column names but no row, that search finds nobody
    // either, and the end of the message tells the two apart.
    Chara().SpreadCurses.Gain("FSP00046", 1);  // disasters in the place of bosses
    struct Tables : SmallTables {
        using SmallTables::Add;
    };
    Tables::Add("enemy", {"ID;Order"});
    EXPECT_EQ(failure(), "[GoProgressRoom] No Enemy found! @ZvwglzpV");
}

TEST_F(ProgressTest, AThemeComesOnItsFloorOnly)
{
    Chara().FreeVals.Set("NextThemed", 5);
    QString themed;
    // The loop counts with the run's own CurrentFloor, so each check sees the floor it is meant
    // for. Expecting just "5" from floors 4 to 7 shows that the theme neither comes early nor
    // lasts into floor 6.
    for (Chara().CurrentFloor = 4; Chara().CurrentFloor < 8; ++Chara().CurrentFloor) {
        Chara().CheckNextThemedFloor();
        if (Chara().CurrentFloorTheme) themed += QString::number(Chara().CurrentFloor);
    }
    EXPECT_EQ(themed.toStdString(), "5");
}

// ---- the classic events

TEST_F(ProgressTest, ClassicEvents)
{
    const auto drawn = [](int floor, int refused) {
        // Scripts the dice: so many draws of 9999, each turning one event down, then a 0 that
        // accepts the next. With refused = 1 the draws are 9999, 0: the chest is passed over and
        // the healing comes up. At 37 no 0 is added, so every draw refuses and the fallback is
        // reached.
        std::deque<double> draws(size_t(refused), 9999);
        if (refused < 37) draws.push_back(0);
        Chara().CurrentFloor = floor;
        Random::Script(draws);
        return Chara().PickupThisRoomEvent();
    };
    EXPECT_EQ(drawn(3, 0), Run::ROOM_EVENT_TYPE_CHEST);
    EXPECT_EQ(drawn(3, 1), Run::ROOM_EVENT_TYPE_HEAL);
    EXPECT_EQ(drawn(6, 22), Run::ROOM_EVENT_TYPE_JOB_DRAGOON);
    EXPECT_EQ(drawn(3, 23), Run::ROOM_EVENT_TYPE_REST) << "no jobs' stories on the first floors";
    EXPECT_EQ(drawn(11, 25), Run::ROOM_EVENT_TYPE_LITHOGRAPH);
    EXPECT_EQ(drawn(3, 37), Run::ROOM_EVENT_TYPE_CHEST) << "when nothing else comes up";
    // On floor 6 the dragoon came up after 22 refusals. With this value set it is also found after
    // 23.
    UserData::SetFreeValue("EVENT_JOB_DRAGOON", 1);
    EXPECT_EQ(drawn(6, 23), Run::ROOM_EVENT_TYPE_JOB_DRAGOON) << "a second chance for a story that has begun";
}

// ---- gains and score

TEST_F(ProgressTest, WhatAScoreIsWorth)
{
    // The expected numbers fade with depth, 500 on floor 75 and 0 on floor 100, while a true
    // second argument keeps the full 1000 there. The third argument is the one that the endless
    // dream's row sets.
    static const auto Score = [](bool isBoss = false) { return Chara().CalcedGainScore(1000, false, isBoss); };
    // clang-format off
    const Answer answers[] = {
        {"plain", WHEN(return Score()), 1000},
        {"after 20 rooms", WHEN(Chara().ProgressInFloor = 20; return Score()), 950},
        {"after 200 rooms", WHEN(Chara().ProgressInFloor = 200; return Score()), 10},
        {"on floor 75", WHEN(Chara().CurrentFloor = 75; return Score()), 500},
        {"on floor 100", WHEN(Chara().CurrentFloor = 100; return Score()), 0},
        {"the boss of floor 100", WHEN(Chara().CurrentFloor = 100; return Chara().CalcedGainScore(1000, true, false)), 1000},
        {"an endless dream", WHEN(Give(hero, "Endlessdream"); return Score(true)), 4000},
        {"in a throne room", WHEN(Leave("RoomExtreme"); return Score()), 2000},
    };
    // clang-format on
    Check(answers);
    // The score is still 0 here, so the loss shows the lower bound; the huge gain after it shows
    // the upper one.
    Chara().GainScore(-5);
    EXPECT_EQ(Chara().CurrentScore, 0);
    Chara().GainScore(1e12);
    EXPECT_EQ(Chara().CurrentScore, Run::CurrentMaxScore());
}

// The base is 10 stones: 20 with one golden cat, 50 with the cat at its second level together with
// Glory. Floor 101 doubles the stones without any perk.
TEST_F(ProgressTest, SoulstonesByPerks)
{
    // clang-format off
    const Answer answers[] = {
        {"plain", WHEN(return Chara().GainedStone(10)), 10},
        {"a golden cat", WHEN(Give(hero, "GoldenCat"); return Chara().GainedStone(10)), 20},
        {"at its best, with glory", WHEN(Give(hero, "GoldenCat", EffectRows::Row("GoldenCat")->NeedLevel2()); Give(hero, "Glory"); return Chara().GainedStone(10)), 50},
        {"below floor 100", WHEN(Chara().CurrentFloor = 101; return Chara().GainedStone(10)), 20},
        {"fragments for a laboratory", WHEN(Give(hero, "SupportLab"); return Chara().GainedFod(3)), 6},
    };
    // clang-format on
    Check(answers);
}

TEST_F(ProgressTest, TheHeaderShowsGainsAtOnce)
{
    QStringList shown;
    // The listener holds a reference to the local list, so it must be removed before the test
    // ends. How often it is called is left open: "500/0" has to appear somewhere, and "500/7" has
    // to be last.
    UserData::OnHeaderChange.AddListener(
        [&] { shown.append(QString("%1/%2").arg(Chara().CurrentScore).arg(UserData::CurrentSoulstone())); });
    Chara().GainScore(500);
    Chara().GainSoulstoneByThisChara(7);
    UserData::OnHeaderChange.RemoveAllListeners();
    EXPECT_TRUE(shown.contains("500/0"));
    EXPECT_EQ(shown.last(), "500/7");
}
