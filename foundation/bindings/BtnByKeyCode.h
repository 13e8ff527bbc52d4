#pragma once
#include "Behaviour.h"

// Notes which keys belong to a button.
class BtnByKeyCode : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QList<int> keys MEMBER Keys)

public:
    using Behaviour::Behaviour;
    QList<int> Keys;
};
