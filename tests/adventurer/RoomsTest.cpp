/*
 * Checks which rooms lie ahead of an adventurer when the dice are known beforehand. The fixture
 * swaps three tables of the real content for tiny ones and makes a bare character. Each case then
 * sets the floor, curses or dungeon values and hands Expect a script: first the draws for the
 * whole step, then those of each room in turn. Told puts the resulting rooms into short texts to
 * compare. The character is kept from case to case within a test, so what one case sets still
 * holds in the next unless it is undone.
 */
#include "RealRun.h"

// The rooms ahead, by scripted draws: their number and order are part of the rules.
class Rooms : public RealRun {
protected:
    void SetUp() override
    {
        // The base loads the real content, so it has to come first: the tables added below then
        // replace the real ones.
        RealRun::SetUp();
        SetDungeon("1", "[]");
        Add("roomstate", {"ID;Order;ParamKey;Rank;DefaultRate", "RS1;1;RoomDark;1;0", "RS2;2;RoomTorch;0;0",
                             "RS3;3;RoomZone;12;0", "RS38;38;RoomTreasure;1;0"});
        // Just the header, so there are no states to choose from and a room makes no draw to pick
        // one. SetStates fills the table, and the scripts for its rooms grow longer.
        Add("droomstate", {"ID;Order;ParentID;BossID;FillLater"});
        Run::CurrentChara = chara = std::make_shared<StoredCharaData>();
        chara->CharaBattler = std::make_shared<StoredBattlerData>();
        chara->CurrentRoom = std::make_shared<StoredRoomData>();
    }
    void TearDown() override
    {
        // The fixture holds a second reference to the character. It is dropped first, so that this
        // one doesn't keep the character alive when the base resets Run::CurrentChara.
        chara.reset();
        RealRun::TearDown();
    }

    static void SetDungeon(const QString &rank, const QString &values)
    {
        Add("dungeon", {"ID;Order;Rank;DataJson", "DG;0;" + rank + ";" + values});
    }
    // The states 1 and 2 from the first floor on, 3 from the twelfth.
    static void SetStates()
    {
        Add("droomstate", {"ID;Order;ParentID;BossID;FillLater", "DR1;1;DG;RS1;0", "DR2;2;DG;RS2;1", "DR3;3;DG;RS3;0"});
    }

    // "battle+event c3 s1,2 closed": the events, the colour, the states.
    static std::string Told(const StoredRoomData &room)
    {
        QStringList events, states;
        for (const auto &event : room.NewRoomEvents) events << event->RoomType;
        // RoomState is told before the numbers in RoomStates, and left out when it is 0. The text
        // doesn't show which of the two fields a number came from.
        if (room.RoomState) states << QString::number(room.RoomState);
        for (const double state : room.RoomStates) states << QString::number(state);
        QString told = (events.isEmpty() ? "-" : events.join('+')) + " c" + QString::number(room.RoomColor);
        if (!states.isEmpty()) told += " s" + states.join(',');
        return (room.Closed ? told + " closed" : told).toStdString();
    }

    // A draw that hits often calls for another one, such as for the place, and some outcomes leave
    // later draws out. So the lists differ in length from case to case.
    struct Draws {
        std::deque<double> Step;
        std::vector<std::deque<double>> Rooms;
    };
    void Expect(const char *when, int range, const Draws &draws, const std::vector<const char *> &rooms)
    {
        std::deque<double> all = draws.Step;
        for (const auto &room : draws.Rooms) all.insert(all.end(), room.begin(), room.end());
        // The script has to match exactly: a draw left over fails the case below, even if the
        // rooms look right. The script is emptied afterwards so that leftovers don't reach the
        // next case.
        Random::Script(all);
        chara->ProgressRooms.clear();
        chara->SetProgressRoom(range);
        EXPECT_EQ(Random::ScriptedLeft(), 0) << when;
        Random::Script({});
        ASSERT_EQ(chara->ProgressRooms.size(), qsizetype(rooms.size())) << when;
        for (size_t i = 0; i < rooms.size(); ++i)
            EXPECT_EQ(Told(*chara->ProgressRooms[i]), rooms[i]) << when << ", room " << i;
    }

    // shop, boss, closed; another player's corpse, a wanderer by curse, a wanderer; the same state everywhere
    static inline const std::deque<double> nothing{99, 99, 99, 99, 99, 99, 99};
    // a random state, the fill by the dungeon; colour, whether someone waits
    static inline const std::deque<double> quiet{99, 99, 0, 9999}, fight{99, 99, 5, 0};

    Adventurer chara;
};

TEST_F(Rooms, OfTheFirstFloors)
{
    Expect("plain", 1, {nothing, {quiet, fight}}, {"- c0", "battle c5"});
    // The character stands at 0, so position 1 is the next step. Each of the two adds a draw in
    // front of the usual seven to choose its door: 1 and 1 put both behind the second, nine draws
    // in all.
    chara->CorpsePos = {1}, chara->EventPos = {1};
    Expect("a corpse and an event", 1, {{1, 1, 99, 99, 99, 99, 99, 99, 99}, {quiet, fight}},
        {"- c0", "battle+coapse+event c5"});
    UserData::GainSoulstone(5000);
    Expect("a shop for the rich", 1, {{0, 1, 0, 0, 99, 99, 99, 99, 99, 99}, {quiet, quiet}},
        {"coapse+eq-shop c0", "event c0"});
    chara->CorpsePos.clear(), chara->EventPos.clear();
    Expect("no corpse of another player yet", 1, {{99, 99, 0, 1, 0, 99}, {quiet, quiet}}, {"- c0", "- c0"});
    // The sixth draw, 0, brings the wanderer and the 1 after it picks the second door. That room's
    // own script ends with its colour: with a roamer there, nobody draws whether someone waits.
    Expect("a wanderer", 1, {{99, 99, 99, 99, 99, 0, 1, 99}, {quiet, {99, 99, 2}}}, {"- c0", "roamer c2"});
    chara->SpreadCurses.Gain("FSP00036", 1);
    // Here the fifth draw, 14, hits and 0 picks the first door. The wanderer's ordinary draw is
    // then left out, so the step again takes seven.
    Expect(
        "a wanderer, drawn by a curse", 1, {{99, 99, 99, 99, 14, 0, 99}, {{99, 99, 2}, quiet}}, {"roamer c2", "- c0"});
}

TEST_F(Rooms, OfDeeperFloors)
{
    chara->CurrentFloor = 6;
    // On this floor a fight asks for a fifth draw, where on the first floor it took four: 0 makes
    // it an "sbattle", 99 leaves it a plain battle.
    const std::deque<double> hunted{99, 99, 1, 0, 0}, met{99, 99, 1, 0, 99};
    Expect("special enemies", 1, {nothing, {hunted, met}}, {"sbattle c1", "battle c1"});
    Expect("a closed room and another player's corpse", 2, {{99, 99, 0, 50, 0, 3, 99}, {quiet, quiet, quiet, quiet}},
        {"- c0", "- c0", "- c0 closed", "pcorpse c0"});
    // A range of 2 gives four rooms: 0 and 1 for the next step, 2 and 3 for the one after. The
    // boss is two steps away, and the extra draw, 3, puts him into the last room.
    chara->SeasonBossFloor = 6, chara->SeasonBossRoomNum = 2;
    Expect("the season's boss", 2, {{99, 99, 3, 99, 99, 99, 99, 99}, {quiet, quiet, quiet, {99, 99, 0}}},
        {"- c0", "- c0", "- c0", "seasonboss c0"});
    chara->ProphetBossFloor = 6, chara->ProphetBossRoomNum = 1;
    Expect("the prophet, behind one of the first two doors", 1, {{99, 99, 1, 99, 99, 99, 99, 99}, {quiet, {99, 99, 3}}},
        {"- c0", "prophet c3"});
    chara->CurrentFloor = 26, chara->ProgressInFloor = 14;
    Expect(
        "a curse that spreads", 1, {{99, 1, 99, 99, 99, 99, 99, 99}, {met, met}}, {"battle c1", "battle+s-curse c1"});
}

TEST_F(Rooms, BossesComeByTheirRate)
{
    chara->CurrentBossRate = 50;
    Expect("two steps ahead", 2, {{99, 49, 3, 99, 99, 99, 99, 99}, {quiet, quiet, quiet, {99, 99, 0}}},
        {"- c0", "- c0", "- c0", "boss c0"});
    // The 49 hits the rate of 50 as before, but with a range of 1 no draw for a place follows and
    // no boss appears.
    Expect("not next door", 1, {{99, 49, 99, 99, 99, 99, 99}, {quiet, quiet}}, {"- c0", "- c0"});
    chara->CurrentBossRate = 100;
    const auto next = [&](int floor, const char *boss) {
        chara->CurrentFloor = floor;
        Random::Seed(floor);
        // Real draws from a fixed seed instead of a script. An event with "boss" in its name has
        // to be exactly the kind expected on this floor; rooms without a boss pass.
        for (int tries = 0; tries < 50; ++tries) {
            chara->ProgressRooms.clear();
            chara->SetProgressRoom(1);
            for (const auto &room : chara->ProgressRooms)
                for (const auto &event : room->NewRoomEvents)
                    EXPECT_TRUE(event->RoomType == boss || !event->RoomType.contains("boss")) << floor;
        }
    };
    for (const auto &[floor, boss] : {std::pair{1, "boss"}, {25, "d-boss"}, {50, "boss"}, {75, "d-boss"},
             {100, "boss100"}, {150, "boss"}, {200, "boss100"}})
        next(floor, boss);
    // The same floor 100 gave "boss100" just before; with this value set on the character it is a
    // plain "boss".
    chara->FreeVals.Set("Revived", 1);
    next(100, "boss");
}

TEST_F(Rooms, States)
{
    SetStates();
    const std::deque<double> drawn{0, 1, 0, 9999};  // a random state, which of two; colour, nobody
    Expect("random ones", 1, {nothing, {drawn, {99, 99, 0, 0, 9999}}}, {"- c0 s2", "- c0 s1"});
    chara->CurrentFloorFreqState = 1;
    // With a state of its own, the floor draws for it first: 74 hits and 75 misses. After the
    // miss, 9 still brings a random state, and 1 picks the second of the two.
    const std::deque<double> frequent{74, 99, 0, 9999}, other{75, 9, 1, 0, 9999};
    Expect("the floor's own", 1, {nothing, {frequent, other}}, {"- c0 s1", "- c0 s2"});
    // The last draw of the step, 1, gives both rooms state 1, although the first one's own draws
    // led to state 2 in the case before.
    Expect("all the same", 1, {{99, 99, 99, 99, 99, 99, 1}, {other, frequent}}, {"- c0 s1", "- c0 s1"});
    SetDungeon("3", R"(["PutRS2,40"])");
    chara->CurrentRoom->RoomState = 1;
    // The fourth draw decides about the dungeon's state 2 at a rate of 40: 0 hits, 40 just misses.
    // Later 14 adds a second state, which takes one more draw, and 15 adds none.
    Expect("of the dungeon, and a second one", 1,
        {nothing, {{0, 74, 0, 0, 0, 9999, 14, 0}, {0, 74, 0, 40, 0, 9999, 15}}}, {"- c0 s2,1", "- c0 s1"});
    Give(chara, "BlessOfThe4Gods", 1);
    const std::deque<double> filled{99, 99, 99, 99, 0, 0, 9999, 99};
    Expect("as in the current room", 1, {nothing, {filled, filled}}, {"- c0 s1", "- c0 s1"});
    Give(chara, "Royalroad", 1);
    // The draws are the same as in the case before and all of them are still made; just the states
    // are gone from the result.
    Expect("none on the royal road", 1, {nothing, {filled, filled}}, {"- c0", "- c0"});
}

TEST_F(Rooms, WhoGoesOnAndOnMeetsBosses)
{
    SetStates();
    chara->ProgressInFloor = 50;
    // behind everything else: only a boss, and the state for late rooms
    Expect("the 51st room", 1, {nothing, {{99, 99, 0, 0, 9999, 74, 74}, {99, 99, 0, 0, 0, 75, 75}}},
        {"boss c0 s2", "battle c0 s1"});
    SetDungeon("1", R"(["Karma,1"])");
    chara->ProgressInFloor = 0;
    Expect("in the karma dungeon", 1, {nothing, {{99, 99, 0, 0, 0, 0}, {99, 99, 0, 3, 9999, 1}}},
        {"karma-battle c0 s1", "karma-battle c3 s2"});
}

TEST_F(Rooms, TreasureAndClosedWays)
{
    Add("droomstate", {"ID;Order;ParentID;BossID", "DR1;1;DG;RS38"});
    SetDungeon("1", R"(["RoomFill,100"])");
    Give(chara, "Squirrelly", 1);
    // No draw of the step hits. The guard and the closed door both come with state 38, out of the
    // first room's own four draws.
    Expect("the treasure's guard", 1, {nothing, {{0, 0, 0, 0}, quiet}}, {"conquest c0 s38 closed", "- c0"});
}

TEST_F(Rooms, AFloorHasItsCorpsesAndEvents)
{
    const auto places = [&](int corpses, int events) {
        std::deque<double> draws;
        // Each corpse takes two draws and keeps both places: 8 corpses lie at 1 to 8 and at 50
        // down to 43, which makes 16. All of these draws come before those for the events.
        for (int i = 0; i < corpses; ++i) draws.insert(draws.end(), {1. + i, 50. - i});
        // A place drawn twice is kept once and not drawn again: 25 draws give 1, 1, 2, 2 and so on
        // up to 13, so 13 places.
        for (int i = 0; i < events; ++i) draws.push_back(1 + i / 2);  // every other one is there already
        Random::Script(draws);
        chara->CreateRoomsData();
        EXPECT_EQ(Random::ScriptedLeft(), 0) << corpses << " " << events;
        EXPECT_EQ(chara->CorpsePos.size(), 2 * corpses);
        EXPECT_EQ(chara->EventPos.size(), (events + 1) / 2);
    };
    places(8, 25);
    Give(chara, "Smelltracking", 1);
    places(12, 25);
    chara->SpreadCurses.Gain("FSP00013", 1);
    // The skill has raised the corpses from 8 to 12. The curse takes a quarter of the 25 events,
    // and 18.75 is rounded up to 19 draws.
    places(12, 19);  // 18.75
    EXPECT_EQ(chara->CurrentFloorFreqState, 0);
}

TEST_F(Rooms, AFailureNamesItsStep)
{
    // A text that breaks off where a list of values belongs. The exception has to get out of
    // SetProgressRoom with a message that opens with a bracket.
    SetDungeon("1", "{");
    try {
        chara->SetProgressRoom(1);
        ADD_FAILURE() << "no failure";
    } catch (const std::exception &failure) {
        EXPECT_TRUE(QString(failure.what()).startsWith("[")) << failure.what();
    }
}
