/*
 * Checks when the frame loop runs delayed actions, routines and tweens. Each callback appends a
 * word to the fixture's log, and the tests step frames by hand, so the log shows both the order
 * and the frame in which something ran.
 */
#include "Frame.h"
#include "SceneObject.h"
#include "TestMain.h"
#include "Tween.h"

class FrameTest : public StageTest {
protected:
    QStringList log;
    Frame::Action Note(const QString &text)
    {
        // Copies the text, because the action runs after this call has returned; the log is
        // reached through the fixture.
        return [=, this] { log << text; };
    }
};

TEST_F(FrameTest, DelayedActionsRunByDueTimeThenByOrderOfTheCalls)
{
    Frame::I().TimeScale = 0;  // real time goes on
    Frame::I().Delay(0.10, Note("late"));
    Frame::I().Delay(0.05, Note("first"));
    Frame::I().Delay(0.05, Note("second"));
    const auto cancelled = Frame::I().Delay(0.05, Note("never"));
    Frame::I().Cancel(cancelled);
    Stage::I().Step(10);
    EXPECT_EQ(log, QStringList({"first", "second", "late"}));
}

TEST_F(FrameTest, WhatIsScheduledInAFrameWaitsForTheNextOne)
{
    // Even a delay of 0 set from a running action waits for the next frame, so an action that
    // schedules itself again can't hold up the current one.
    Frame::I().Post([this] {
        Frame::I().Post(Note("posted"));
        Frame::I().Delay(0, Note("delayed"));
        log << "outer";
    });
    Stage::I().Step();
    EXPECT_EQ(log, QStringList({"outer"}));
    Stage::I().Step();
    EXPECT_EQ(log, QStringList({"outer", "posted", "delayed"}));
}

TEST_F(FrameTest, AnErrorEndsOnlyItsOwnCall)
{
    const ExpectedFailure failure("boom");
    // Both actions are due in the same frame and the failing one comes first, so the log proves
    // that the rest still run.
    Frame::I().Delay(0, [] { throw std::runtime_error("boom"); });
    Frame::I().Delay(0, Note("goes on"));
    Stage::I().Step();
    EXPECT_EQ(log, QStringList({"goes on"}));
}

static Routine Steps(QStringList *log)
{
    *log << "start";
    co_await NextFrame();
    *log << "next frame";
    co_await Seconds(1);
    *log << "second";
}

static Routine Around(QStringList *log)
{
    co_await All(Steps(log));
    *log << "after";
}

TEST_F(FrameTest, RoutinesStartInsideTheCallAndWaitInGameTime)
{
    Frame::I().TimeScale = 2;
    Frame::I().StartRoutine(Stage::I().Canvas(), Around(&log));
    EXPECT_EQ(log, QStringList({"start"}));
    Stage::I().Step();
    EXPECT_EQ(log.size(), 2);
    // At double speed one game second takes half a real one. These 28 frames fall short of it and
    // four more suffice, which fits about 30 frames at 1/60 of a second.
    Stage::I().Step(28);
    EXPECT_EQ(log.size(), 2);
    Stage::I().Step(4);
    EXPECT_EQ(log, QStringList({"start", "next frame", "second", "after"}));
}

TEST_F(FrameTest, ARoutineEndsWithItsHost)
{
    QQuickItem *host = Make("Item {}");
    Frame::I().StartRoutine(host, Steps(&log));
    SceneObject::SetActive(host, false);
    Stage::I().Step(3);
    // Switching the host on again must not revive the routine, which was waiting for its next
    // frame when the host went off.
    SceneObject::SetActive(host, true);
    Stage::I().Step(3);
    EXPECT_EQ(log, QStringList({"start"}));
}

TEST_F(FrameTest, ATweenWithoutDurationStillCompletesAtAnUpdate)
{
    QQuickItem *item = Make("Item {}");
    Tween::MoveX(item, 50, {.Duration = 0, .OnComplete = Note("there")});
    // Completion is held back until the update, so OnComplete doesn't run inside the MoveX call.
    EXPECT_EQ(log.size(), 0);
    Stage::I().Step();
    EXPECT_EQ(item->x(), 50);
    EXPECT_EQ(log, QStringList({"there"}));

    Tween::MoveX(item, 90, {.Duration = 1, .OnComplete = Note("killed")});
    Stage::I().Step();
    Tween::Kill(item);
    SceneObject::Destroy(item);
    // Well past the tween's one second; a killed tween must neither call OnComplete nor touch the
    // destroyed item.
    Stage::I().Step(90);
    EXPECT_EQ(log.size(), 1);
}
