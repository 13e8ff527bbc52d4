#include "AsyncManager.h"
#include "Frame.h"
#include "PointerInput.h"
#include <QCoreApplication>

void AsyncManager::AddDelayedAction(double WaitSeconds, Action NewAct)
{
    Frame::I().Delay(WaitSeconds, std::move(NewAct));
}

static Routine RunAfter(double gameSeconds, AsyncManager::Action act)
{
    co_await Seconds(gameSeconds);
    act();
}

void AsyncManager::AddScaledAction(double GameSeconds, Action NewAct)
{
    if (NewAct) AddCoroutine(RunAfter(GameSeconds, std::move(NewAct)));
}

void AsyncManager::AddCoroutine(Routine routine)
{
    Frame::I().StartRoutine(QCoreApplication::instance(), std::move(routine));
}

void AsyncManager::AddDelayedCoroutine(double WaitSeconds, Routine routine)
{
    AddDelayedAction(
        WaitSeconds, [held = std::make_shared<Routine>(std::move(routine))] { AddCoroutine(std::move(*held)); });
}

void AsyncManager::RunBoolReturn(const std::function<void(bool)> &Act, bool result)
{
    if (Act) AddDelayedAction(0, [=] { Act(result); });
}

void AsyncManager::RunAnswer(const Action &Act)
{
    if (Act) AddAction([Act, pause = std::make_shared<PointerInput::Pause>()] { Act(); });
}

void AsyncManager::RunAfterAnswers(const Action &Act)
{
    PointerInput::IsPaused() ? AddAction([Act] { RunAfterAnswers(Act); }) : Act();
}

void AsyncManager::ContinuousRun(bool flg, const std::function<void(Action)> &OnBefore, const Action &OnAfter)
{
    flg ? OnBefore(OnAfter) : OnAfter();
}

void AsyncManager::DoRepeat(int n, const std::function<void(int)> &action)
{
    for (int i = 1; i <= n; ++i) action(i);
}
