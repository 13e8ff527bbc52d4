#pragma once
#include <QString>
#include <exception>
#include <functional>

// The game's log. Silent unless CanUse is on: for operators, debug settings and the developers' switch.
class DebugHelper {
public:
    using Action = std::function<void()>;
    using OnFailure = std::function<void(const std::exception &)>;

    static bool CanUse;

    static void L(const QString &Body);
    static void W(const QString &Body);
    static void E(const QString &Body);
    static void L(const QString &Body, const QString &Title);  // with a coloured headline
    static void W(const QString &Body, const QString &Title);
    static void E(const QString &Body, const QString &Title);

    static void A(bool Result, const QString &Message = "") {}  // where assertions can be hooked in
    static void AN(const void *Target, const QString &Message = "") {}

    // Runs the action and logs how it went; failures of the game's exceptions go to OnFailed.
    static void TryExecute(
        const QString &title, const Action &Act, const Action &OnSuccess = {}, const OnFailure &OnFailed = {});
    static void TryExecute(const Action &Act, const Action &OnSuccess = {}, const OnFailure &OnFailed = {});
};
