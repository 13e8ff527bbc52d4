#pragma once
#include "Behaviour.h"

// The clock of what moves only to be looked at: bind sparks and lights to `time`, in seconds. Every change of it costs
// a picture, so it comes to rest when nothing has been touched for a while, and under a dialog or a panel. With light
// graphics it stands still.
class Ambience : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(double time MEMBER Time NOTIFY ticked)

public:
    using Behaviour::Behaviour;
    double Time = 0;

signals:
    void ticked();

protected:
    void OnUpdate() override;

private:
    double untouched = 0;  // seconds
    double owed = 0;       // has passed, and isn't shown yet
};
