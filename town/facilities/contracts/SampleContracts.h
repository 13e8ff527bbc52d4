#pragma once
#include "Behaviour.h"

// For a scene that is opened by itself: a profile without contracts gets some, and dark studies to merge them.
class SampleContracts : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

protected:
    void OnWake() override;
};
