/*
 * Times the building of a floor and the step into its first room against as many bare random draws
 * as that work makes. DrawsOf counts the draws once, and goOn seeds afresh before each pass, so
 * that the count also fits the timed passes. The second row repeats this with longer tables, to
 * show whether their length costs time.
 */
#include "adventurer/RandomRun.h"
#include "battle/GameContent.h"
#include "Bench.h"
#include "Tables.h"

namespace {

// So many random numbers the work draws.
int DrawsOf(const Bench::Work &work)
{
    const auto next = [] { return Random::Next(0, 1 << 30); };
    Random::Seed(7);
    work();
    // The first draw after the work marks where it stopped. Replaying the seed until that value
    // turns up counts the draws before it: three draws in the work give 3.
    const int after = next();
    Random::Seed(7);
    int count = 0;
    while (next() != after) ++count;
    return count;
}

// Every time the same draws: a new floor, and a step into its first room.
double RoomsToDraws(int times)
{
    GameContent::Load();
    Masters::Clear();
    Load(Tables(times));
    RunPlayer player;
    RandomRun run(1, "JB000001", player);
    const auto goOn = [] {
        Random::Seed(7);
        RandomRun::Chara().ResetFloorRoomsData();
        RandomRun::Chara().GoProgressRoom(0);
        RandomRun::Chara().CurrentEnemyBattler.reset();
    };
    const int draws = DrawsOf(goOn);
    return Bench::Ratio(
        [&] {
            for (int i = 0; i < 20; ++i) goOn();
        },
        [&] {
            for (int i = 0; i < 20 * draws; ++i) Random::Next(0, 100);
        },
        101);
}

}

BENCH_ROW("run: a new floor and its first room, to the bare draws they make", 50, [] { return RoomsToDraws(1); })
BENCH_ROW("run: the same with ten times the rows in the tables", 50, [] { return RoomsToDraws(10); })
