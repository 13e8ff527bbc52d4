#pragma once
#include "Behaviour.h"

// Marks an exchange's row in a scene.
class GridExchangeCurrencyRow : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
public:
    using Behaviour::Behaviour;
};
