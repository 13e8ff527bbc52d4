#pragma once
#include "Behaviour.h"

struct ThermalStoredData {
    int warn = 0;
    float trend = 0, level = 0;
};

// The place for how warm the device is. Nothing measures or reads it yet.
class ThermalManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    ThermalStoredData CurrentData;
};
