/*
 * Pins down when posted work runs: plain actions wait for the next frame, delayed ones for real
 * time to pass, and coroutines start within the call itself. The callbacks write letters into one
 * log, so both timing and order can be read from a string. The last case covers the network check
 * instead.
 */
#include "AsyncManager.h"
#include "BrackwellInitializer.h"
#include "Frame.h"
#include "Machine.h"
#include "Singleton.h"
#include "TestMain.h"

class AsyncTest : public StageTest {
protected:
    AsyncManager::Action Note(char name)
    {
        return [=, this] { log += name; };
    }
    std::string log;
};

TEST_F(AsyncTest, NothingPostedRunsInsideTheCall)
{
    AsyncManager::AddAction(Note('a'));
    AsyncManager::RunReturn(Note('b'));
    AsyncManager::RunBoolReturn([&](bool result) { log += result ? 'T' : 'F'; }, false);
    AsyncManager::RunBoolReturn({}, true);
    AsyncManager::AddAction({});
    EXPECT_EQ(log, "");
    Stage::I().Step();
    EXPECT_EQ(log, "abF");
}

TEST_F(AsyncTest, DelaysRunInRealTimeInOrder)
{
    // Game time stands still here, yet the delays end: half a second is over within 31 frames and
    // a full second within 61.
    Frame::I().TimeScale = 0;
    AsyncManager::AddDelayedAction(1, Note('c'));
    AsyncManager::AddDelayedAction(0.5, Note('a'));
    AsyncManager::AddDelayedAction(0.5, Note('b'));
    Stage::I().Step(31);
    EXPECT_EQ(log, "ab");
    Stage::I().Step(30);
    EXPECT_EQ(log, "abc");
    Frame::I().TimeScale = 1;
}

static Routine Noting(std::string *log)
{
    *log += '1';
    co_await NextFrame();
    *log += '2';
}

TEST_F(AsyncTest, RoutinesBeginInsideTheCall)
{
    AsyncManager::AddCoroutine(Noting(&log));
    EXPECT_EQ(log, "1");
    AsyncManager::AddCoroutine({});
    Stage::I().Step(2);
    EXPECT_EQ(log, "12");
    // The routine is created here but has not begun: the log stays at 12 for 29 frames, and both
    // halves run once the half second is over.
    AsyncManager::AddDelayedCoroutine(0.5, Noting(&log));
    Stage::I().Step(29);
    EXPECT_EQ(log, "12");
    Stage::I().Step(3);
    EXPECT_EQ(log, "1212");
}

TEST_F(AsyncTest, SomeCallAtOnce)
{
    AsyncManager::ContinuousRun(
        false, [&](const AsyncManager::Action &) { log += 'x'; }, Note('a'));
    AsyncManager::ContinuousRun(
        true,
        [&](const AsyncManager::Action &next) {
            log += 'b';
            next();
        },
        Note('c'));
    AsyncManager::DoRepeat(3, [&](int i) { log += std::to_string(i); });
    EXPECT_EQ(log, "abc123");
}

TEST(BrackwellInitializer, NetworkNeedsBothSwitches)
{
    const Machine device = Machine::I();
    Machine::I().Reachable = [] { return false; };
    EXPECT_FALSE(BrackwellInitializer::CanNet());
    Machine::I().Reachable = [] { return true; };
    EXPECT_TRUE(BrackwellInitializer::CanNet());
    // Machine is shared, so the copy taken above is put back for later tests.
    Machine::I() = device;
}
