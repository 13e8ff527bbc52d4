#pragma once
#include <QTemporaryDir>
#include <atomic>
#include <gtest/gtest.h>

// Every case begins alike, whatever ran before and wherever it runs: one date, one language, clocks at 0, an empty data
// folder, no trace of an earlier game, and the same draws. "--gtest_random_seed=N" tries other draws.
class FreshMachine : public testing::EmptyTestEventListener {
public:
    static constexpr double FirstUtc = 1'768'446'000;  // Thursday 2026-01-15 12:00:00 in Japan
    static inline std::atomic<double> Utc = FirstUtc;  // the clock of device and service; stands until a case moves it

    // As if the program had ended; files and tables stay. A new static of the game gets its line there.
    static void ForgetTheGame();

private:
    void OnTestStart(const testing::TestInfo &) override;
    std::unique_ptr<QTemporaryDir> data;
};
