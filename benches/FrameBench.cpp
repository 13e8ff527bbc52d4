#include "Bench.h"
#include "Frame.h"
#include "Stage.h"

static Routine Waiting()
{
    for (;;) co_await Seconds(1e9);
}

static double Frames()
{
    return Bench::ProcessorTime([] {
        for (int i = 0; i < 20'000; ++i) Frame::I().Run(Stage::FrameLength);
    });
}

BENCH_ROW("a frame in which 1,000 routines and 1,000 delayed actions wait, to an empty frame", Bench::NoGoal, [] {
    Stage::I().Open({.Headless = true, .RootLayer = ""});
    const double empty = Frames();
    for (int i = 0; i < 1000; ++i) {
        Frame::I().StartRoutine(Stage::I().Canvas(), Waiting());
        Frame::I().Delay(1e9, [] {});
    }
    const double waiting = Frames();
    Stage::I().Close();
    return waiting / empty;
});
