#pragma once
#include "Behaviour.h"
#include "Singleton.h"

// A blocker over the whole screen that swallows touches until it is lifted or a new scene has come.
class UntouchableManager : public Behaviour, public Singleton<UntouchableManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(QQuickItem, goTarget, GOTarget);

    static void DisableTouch();
    static void EnableTouch();

protected:
    void OnWake() override;
};
