#pragma once
#include "Routine.h"
#include <QPointer>
#include <functional>
#include <memory>

// The heartbeat. One frame runs, in this order: clocks; posted actions; delayed actions; routines; tweens; start and
// update hooks in creation order; scene switch and removal of destroyed objects. The window drives it, tests and
// headless runs drive it by hand with Stage::Step, so nothing ever sleeps.
//
// Real time always runs; game time is real time x TimeScale. An exception out of anything that a frame calls is
// logged and ends only that call.
class Frame {
public:
    using Action = std::function<void()>;
    using Handle = quint64;  // 0 is none

    static Frame &I();

    void Run(double realSeconds);  // one frame that took so long
    qint64 Count() const;
    double RealTime() const;  // seconds since the program started
    double GameTime() const;
    double RealStep() const;  // length of the current frame
    double GameStep() const;
    double TimeScale = 1;

    void Post(Action action);                           // the next frame, in the order posted
    Handle Delay(double realSeconds, Action action);    // once; 0 = next frame; by due time, then by order of the calls
    void Cancel(Handle delayed);                        // harmless when it already ran
    void StartRoutine(QObject *host, Routine routine);  // ends when the host is destroyed or switched off

    // Work under way outside the frame (a request, a load, another thread's result). Frames driven by hand then
    // serve the event loop and hold the clocks, so that virtual time never outruns real input and output.
    struct Outstanding {
        Outstanding();
        ~Outstanding();
        Outstanding(const Outstanding &) = delete;
    };
    bool HasOutstanding() const;

    void Reset();  // everything scheduled is dropped, clocks start at 0 (tests)

    // Runs one call into game code; what it raises is logged under the given name.
    static void Guard(const char *what, const Action &call);

private:
    friend class Behaviour;
    Frame();
    ~Frame();
    void StopRoutines(const QObject *host);
    void RunDelayed();
    void RunRoutines();
    struct State;
    std::unique_ptr<State> state;
};
