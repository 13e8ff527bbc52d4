#pragma once
#include "Behaviour.h"

// Lets the program begin in the dungeon (--scene main): when there is no run, it makes what the town would have left
// behind, an adventurer before its first fight. In the game there always is one.
class SampleRun : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

protected:
    void OnWake() override;

private:
    static void Begin();
};
