/*
 * Tries out how deferred actions behave when one of them fails.
 */
#include "PWhenErrorProcessTest.h"
#include "AsyncManager.h"
#include "DebugHelper.h"
#include <stdexcept>

static void RunSession(const QString &key, bool raisesAgain)
{
    try {
        DebugHelper::L("Session " + key + " start!");
        if (key == "c") throw std::runtime_error("Session key is c!");
        DebugHelper::L("Session " + key + " end!");
    } catch (const std::exception &error) {
        DebugHelper::W(error.what());
        // Session "c" logs its start and the warning but no end; with raisesAgain the same
        // exception then leaves the action.
        if (raisesAgain) throw;
    }
}

void PWhenErrorProcessTest::OnStart()
{
    for (const char *key : {"a", "b", "c", "d", "e"})
        AsyncManager::AddAction([key, raisesAgain = IsErrorOnCatch] { RunSession(key, raisesAgain); });
}
