#pragma once
#include "Behaviour.h"

// Lets the program begin in a scene that follows the title (--scene town): makes what start-up and title would have
// left behind, the content and a profile. In the game both are there already.
class SampleProfile : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    static void Prepare();

protected:
    void OnWake() override { Prepare(); }
};
