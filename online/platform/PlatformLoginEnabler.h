#pragma once
#include "Behaviour.h"
#include <QQuickItem>

// Shows objects while the player is signed in to the platform, or (with val off) while not.
class PlatformLoginEnabler : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool val MEMBER val)

public:
    using Behaviour::Behaviour;
    WIRED_LIST(QQuickItem, goTargets, GOTargets);
    bool val = false;

    void SetVisual();
    static void SetVisualAll();  // also those that are switched off

protected:
    void OnEnable() override { SetVisual(); }
};
