#include "SafeActionManager.h"
#include "AsyncManager.h"
#include <QScopeGuard>

void SafeActionManager::Init(const OnFailure &OnError)
{
    if (SafeActionManager *manager = Instance()) manager->OnError = OnError;
}

bool SafeActionManager::Do(const QString &ErrorCode, const Action &Act)
{
    try {
        AsyncManager::AddAction(Act);
        return true;
    } catch (const std::exception &failure) {
        qWarning("%s", failure.what());
        if (SafeActionManager *manager = Instance()) {
            manager->LastError = ErrorCode;
            manager->ExceptionDesc = failure.what();
        }
        return false;
    }
}

void SafeActionManager::DoTry(const Action &Act, const Action &OnEnd, BrackwellCommonException &exStep)
{
    SafeActionManager *manager = Instance();
    if (!manager) {
        qCritical("SafeActionManager.Instance is not found.");
        return;
    }
    const auto fail = [&](const BrackwellCommonException &failure, const char *text) {
        manager->LastError = failure.ErrorCode();
        manager->ExceptionDesc = text;
        if (manager->OnError) manager->OnError(failure);
    };
    const auto end = qScopeGuard([&] { AsyncManager::AddAction(OnEnd); });
    try {
        AsyncManager::AddAction(Act);
    } catch (const BrackwellCommonException &failure) {
        fail(failure, failure.what());
    } catch (const std::exception &failure) {
        exStep.InfoForDev = failure.what();
        fail(exStep, failure.what());
    }
}
