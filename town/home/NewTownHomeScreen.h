#pragma once
#include "Behaviour.h"

// Marks the town's home panel.
class NewTownHomeScreen : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
};
