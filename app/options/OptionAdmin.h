#pragma once
#include "Behaviour.h"

// Marks the options in a scene.
class OptionAdmin : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
};
