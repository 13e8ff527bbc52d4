#pragma once
#include <functional>

// The rows of the table that ./bench prints: a ratio measured in one run, and the most it may be. Every .cpp file here
// adds its own:
//
//   BENCH_ROW("reading a save, to parsing its text", 2, [] { return Bench::Ratio(readSave, parseText); })
class Bench {
public:
    using Work = std::function<void()>;
    static constexpr double NoGoal = 0;  // only reported

    static bool Row(const char *what, double goal, std::function<double()> measure);

    // What the work takes against what the yardstick takes. They run in turns; the medians count. Clearing up before
    // each turn of the work isn't measured.
    static double Ratio(
        const Work &work, const Work &yardstick, int rounds = 21, const Work &clearUp = [] {});
};

#define BENCH_ROW(...) BENCH_ROW_AT(__LINE__, __VA_ARGS__)
#define BENCH_ROW_AT(line, ...) BENCH_ROW_NAMED(line, __VA_ARGS__)
#define BENCH_ROW_NAMED(line, ...) static const bool row##line = Bench::Row(__VA_ARGS__);
