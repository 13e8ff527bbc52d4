#pragma once
#include "Behaviour.h"

// Its object outlives the scene: it moves to the root layer when it wakes.
class DontDestroy : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

protected:
    void OnWake() override;
};
