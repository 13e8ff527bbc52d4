#pragma once
#include "Routine.h"
#include <functional>

// Puts work off: to the next frame, by a delay in real time, or into a routine that outlives the screen that started
// it. Nothing is tied to a scene object: what needs one is wrapped in WhileAlive.
class AsyncManager {
public:
    using Action = std::function<void()>;

    static void AddAction(Action NewAct) { AddDelayedAction(0, std::move(NewAct)); }
    static void AddDelayedAction(double WaitSeconds, Action NewAct);
    static void AddScaledAction(double GameSeconds, Action NewAct);  // in game time, which double speed hurries
    static void AddCoroutine(Routine routine);                       // its first stretch runs inside the call
    static void AddDelayedCoroutine(double WaitSeconds, Routine routine);

    // Answers that never run inside the call that asked for them.
    static void RunReturn(Action Act) { AddDelayedAction(0, std::move(Act)); }
    static void RunBoolReturn(const std::function<void(bool)> &Act, bool result);

    // What the player has answered. Until it has run, no touch and no key reaches what lay beneath the question: it
    // may pay, and a second one would find the balance as it was.
    static void RunAnswer(const Action &Act);
    static void RunAfterAnswers(const Action &Act);  // for what taps by itself: now, or when they have run

    // These call at once.
    static void ContinuousRun(bool flg, const std::function<void(Action)> &OnBefore, const Action &OnAfter);
    static void DoRepeat(int n, const std::function<void(int)> &action);
};
