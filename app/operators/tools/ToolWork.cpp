/*
 * Keeps one count of open delays and requests. Later and Await raise it, and each callback lowers
 * it before doing its work, so work started from there is counted anew.
 */
#include "ToolWork.h"
#include "AsyncManager.h"
#include "LogService.h"

void ToolWork::Later(double seconds, const std::function<void()> &action)
{
    ++waiting;
    AsyncManager::AddDelayedAction(seconds, [this, action] {
        --waiting;
        action();
    });
}

ToolWork::Replies ToolWork::Await(const std::function<void(bool)> &OnReply)
{
    // One of the two replies must come, once; with none the tool is never done.
    ++waiting;
    return {[this, OnReply](const QString &) {
                --waiting;
                OnReply(true);
            },
        [this, OnReply](const QString &reason) {
            --waiting;
            OnReply(false);
            Fail("  " + (reason.isEmpty() ? "The service doesn't answer." : reason));
        }};
}

void ToolWork::Fail(const QString &logged)
{
    ++Failures;
    LogService::ToError(logged);
}
