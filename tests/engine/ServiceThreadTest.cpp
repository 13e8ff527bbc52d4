/*
 * Checks that ending the service threads finishes queued work in order, then the closing step, and
 * gives up on a thread that hangs.
 */
#include "ServiceThread.h"
#include <QSemaphore>
#include <gtest/gtest.h>

TEST(ServiceThread, TheEndWaitsForItsWorkButNotForWhatHangs)
{
    constexpr int patience = 300'000;  // milliseconds; only a failing case waits so long
    QStringList done;
    QSemaphore answer;
    ServiceThread healthy({}, [&] { done << "left"; }), hanging;
    for (const char *what : {"asked", "asked again"}) healthy.Do([&done, what] { done << what; });
    EXPECT_TRUE(ServiceThread::EndAll(patience));
    EXPECT_EQ(done, QStringList({"asked", "asked again", "left"}));

    hanging.Do([&] { answer.acquire(); });
    // The work waits for a semaphore that is released only afterwards, so this must run out of
    // time.
    EXPECT_FALSE(ServiceThread::EndAll(1));
    answer.release();
    EXPECT_TRUE(ServiceThread::EndAll(patience));
}
