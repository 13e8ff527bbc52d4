#pragma once
#include "Behaviour.h"

// Lets the program begin in a scene that follows the title (--scene town): makes what start-up and title would have
// left behind, the content and a profile. In the game both are there already.
class SampleProfile : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(double deathFragments MEMBER DeathFragments)
    Q_PROPERTY(double soulstones MEMBER Soulstones)

public:
    using Behaviour::Behaviour;
    double DeathFragments = 0, Soulstones = 0;  // for a profile that is made here, to try out what costs something
    static void Prepare();
    static void BeginRun();  // and what the town would have left behind: an adventurer before its first fight

protected:
    void OnWake() override;
};
