#pragma once
#include <functional>

// The rows of the table that ./bench prints: a ratio measured in one run, and the most it may be. Every .cpp file here
// adds its own:
//
//   BENCH_ROW("reading a save, to parsing its text", 2, [] { return Bench::Ratio(readSave, parseText); })
//
// Every try of a row has a process of its own. A row that misses its goal is tried again, and its best try counts.
class Bench {
public:
    using Work = std::function<void()>;
    static constexpr double NoGoal = 0;  // only reported
    enum Length { Short, Long };         // a long row is tried once, and only when a word chooses it

    static bool Row(const char *what, double goal, std::function<double()> measure, Length length = Short);

    // Seconds that the processor works for it, on all threads and in the programs that it starts. What else the
    // machine has to do doesn't count.
    static double ProcessorTime(const Work &work);
    static double WallTime(const Work &work);

    // The processor time of the work against that of the yardstick. They run in turns; the medians count. Clearing up
    // before each turn of the work isn't measured.
    static double Ratio(
        const Work &work, const Work &yardstick, int rounds = 21, const Work &clearUp = [] {});
    // For work that also waits, for the disk or an answer: by the clock on the wall, and the fastest turns count.
    static double RatioWithWaits(const Work &work, const Work &yardstick, int rounds = 21);
};

#define BENCH_ROW(...) BENCH_ROW_AT(__LINE__, __VA_ARGS__)
#define BENCH_ROW_AT(line, ...) BENCH_ROW_NAMED(line, __VA_ARGS__)
#define BENCH_ROW_NAMED(line, ...) static const bool row##line = Bench::Row(__VA_ARGS__);
