#pragma once
#include <functional>

// The town's save button, which tells how it went, and the link between the player's account and the platform's.
class LoadUserManager3 {
public:
    using Action = std::function<void()>;

    static void StartUploadConnectionInfo(double sec, const std::function<void(bool)> &OnEnd);  // always yes, at once
    static void DoSafeSave();
    static void _DoSafeSave(
        const Action &OnSuccess, const Action &OnLocalOnly, const Action &ServerOnly, const Action &OnFailed);
};
