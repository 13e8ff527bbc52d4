#pragma once
#include "Behaviour.h"
#include <QQuickItem>

// A hint that shows until its step of the tutorial is done, then goes for good.
class TutorialManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int tutorialNo MEMBER TutorialNo)

public:
    using Behaviour::Behaviour;
    int TutorialNo = 0;
    WIRED_OPTIONAL(QQuickItem, goTarget, GOTarget);

protected:
    void OnEnable() override;
};
