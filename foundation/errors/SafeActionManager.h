#pragma once
#include "BrackwellCommonException.h"
#include "Singleton.h"

// Posts actions and remembers why one could not be posted.
class SafeActionManager : public Behaviour, public Singleton<SafeActionManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    using Action = std::function<void()>;
    using OnFailure = std::function<void(const BrackwellCommonException &)>;

    OnFailure OnError;
    QString LastError;
    QString ExceptionDesc;

    static void Init(const OnFailure &OnError);
    static bool Do(const QString &ErrorCode, const Action &Act);  // whether it was posted
    static void DoTry(const Action &Act, const Action &OnEnd, BrackwellCommonException &exStep);
};
