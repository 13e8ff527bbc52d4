#pragma once
#include "Behaviour.h"

// The debug button of a run.
class DungeonMainDebugger : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    Q_INVOKABLE bool IsOffered() const;  // to operators only
    Q_INVOKABLE void OnClickButton();
};
