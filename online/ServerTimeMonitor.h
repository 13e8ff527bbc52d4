#pragma once
#include "Behaviour.h"

// Stops the game when the clock shows an impossible date: it looks at once and then every second.
class ServerTimeMonitor : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    bool FoundInvalid = false;

protected:
    void OnEnable() override { nextCheck = 0; }
    void OnUpdate() override;

private:
    void CheckServerTime();
    double nextCheck = 0;  // real time
};
