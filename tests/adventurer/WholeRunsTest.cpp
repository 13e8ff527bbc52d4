/*
 * Plays complete runs on the real content and checks that they get through, can be repeated and
 * survive damaged saves. A seed fixes the job, the dungeon and the dice of a run, and a RunPlayer
 * makes the choices. Runs report trouble in two ways, by an exception or by a text in Fault, so
 * the tests look at both. The last test plays nothing: it rolls the first doors many times and
 * counts how often both look alike.
 */
#include "RandomRun.h"
#include "RealRun.h"

// Whole runs, by every job through every dungeon. RUNS=5000 plays more of them; the tool `runs` tells what happens in
// them.
class WholeRunsTest : public RealRun {
protected:
    static int Count(int usual)
    {
        // A RUNS that is 0 or not a number reads as 0, so the usual count applies.
        return qEnvironmentVariableIntValue("RUNS") ? qEnvironmentVariableIntValue("RUNS") : usual;
    }
    template<class Row> static Row *OneOf(const QList<Row *> &rows, int seed) { return rows[seed % rows.size()]; }

    struct SeededRun : RandomRun {
        SeededRun(int seed, RunPlayer &player)
            : RandomRun(seed, OneOf(Masters::GetAll("job"), seed)->ID, player,
                int(OneOf(Masters::GetAll("dungeon"), seed / 3)->Order()))
        {
        }
    };
    RunPlayer careless;
    SensiblePlayer sensible;
};

TEST_F(WholeRunsTest, RunWithoutFault)
{
    int rooms = 0;
    for (int seed = 1; seed <= Count(60); ++seed) {
        // Odd seeds play by chance, even ones sensibly.
        SeededRun run(seed, seed % 2 ? careless : static_cast<RunPlayer &>(sensible));
        ASSERT_NO_THROW(run.Play(300)) << "seed " << seed << ", room " << run.Moves;
        ASSERT_EQ(run.Fault.toStdString(), "") << "seed " << seed << ", room " << run.Moves;
        rooms += run.Moves;
    }
    EXPECT_GT(rooms, 5 * Count(60)) << "few die in their first rooms";
}

TEST_F(WholeRunsTest, AreTheSameFromTheSameSeedAlsoWhenLoadedOnTheWay)
{
    const auto play = [this](int seed, int saveAt) {
        SeededRun run(seed, careless);
        run.Play(saveAt);
        if (saveAt) run.SaveAndLoad();
        // Both ways add up to 15, so the records compare the same stretch of a run.
        run.Play(15 - saveAt);
        EXPECT_EQ(run.Fault.toStdString(), "") << "seed " << seed;
        return RandomRun::Record().toStdString();
    };
    for (int seed = 1; seed <= Count(20); ++seed) {
        const std::string once = play(seed, 0);
        // First without saving: if this already differs, the loading below isn't the cause.
        ASSERT_EQ(play(seed, 0), once) << "seed " << seed;
        // The save falls after move 1 to 7, so there is always something played before and after
        // it.
        ASSERT_EQ(play(seed, 1 + seed % 7), once) << "saved and loaded on the way, seed " << seed;
    }
}

// A save in which one value has gone wrong: whichever it is, the adventurer goes on.
TEST_F(WholeRunsTest, DamagedRunsGoOn)
{
    SeededRun run(1, careless);
    run.Play(4);
    const auto goOn = [&](const QByteArray &json, const std::string &damage) {
        const auto damaged = Json::Read<std::shared_ptr<StoredCharaData>>(json);
        damaged->Repair();
        run.GoOnAs(damaged);
        EXPECT_NO_THROW(run.Play(3)) << damage;
        // On a floor that nobody reaches the enemies are beyond all measure.
        EXPECT_TRUE(run.Fault.isEmpty() || run.Fault.startsWith("the foe's"))
            << run.Fault.toStdString() << ": " << damage;
    };
    const QByteArray whole = RandomRun::Record();
    int tried = 0;
    ForDamaged(whole, [&](const QByteArray &json, const std::string &damage) {
        // One in seven is tried unless RUNS is set, to whatever value. ForDamaged goes through six
        // wrong values at each place, so the step of seven moves on to the next of them each time:
        // the 7th is a null, the 14th a -1.
        if (++tried % (qEnvironmentVariableIsSet("RUNS") ? 1 : 7) == 0) goOn(json, damage);
    });
    EXPECT_GT(tried, 1000);
    // Then each member of the record as null, also those the save doesn't contain. Cutting off the
    // closing brace lets one more entry be appended; a key that is there already comes a second
    // time.
    for (const RecordMember &member : StoredCharaData::Record().Members())
        goOn(whole.chopped(1) + ",\"" + member.Name + "\":null}", member.Name);
}

// Behind both "Enemy" and nothing else: that is no choice.
TEST_F(WholeRunsTest, FewOfTheFirstChoicesAreBetweenEqualDoors)
{
    const auto signs = [](const StoredRoomData &room) {
        QStringList shown;
        for (const auto &event : room.NewRoomEvents) shown << event->RoomType;
        for (const ExMasterData *state : room.ThisRoomStateList()) shown << state->ID;
        return shown;
    };
    Run::CurrentChara = NewAdventurer();
    StoredCharaData &run = *Run::CurrentChara;
    for (run.CurrentFloor = 1; run.CurrentFloor <= 4; ++run.CurrentFloor) {
        int equal = 0;
        for (int step = 0; step < 1000; ++step) {
            run.ProgressInFloor = step % 10;
            run.ResetFloorRoomsData();
            // The colour of a room is not among the signs, so doors that differ in nothing else
            // count as equal.
            equal += signs(*run.ProgressRooms[0]) == signs(*run.ProgressRooms[1]);
        }
        EXPECT_LT(equal, 80) << "of 1000, floor " << run.CurrentFloor;
    }
}
