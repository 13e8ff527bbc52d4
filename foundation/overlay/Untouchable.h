#pragma once
#include "SceneObject.h"

// Lets the touches of its object and of all inside it fall through to what lies behind.
class Untouchable : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

protected:
    void OnEnable() override { Object()->setEnabled(false); }
    void OnDisable() override { Object()->setEnabled(true); }
};
