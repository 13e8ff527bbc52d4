#pragma once
#include "Behaviour.h"
#include "Label.h"

// The newest lines of the program's log, on the screen.
class LogViewer : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(Label, lblBody, LblBody);

protected:
    void OnWake() override;
    void OnUpdate() override;

private:
    int shown = -1;  // lines written when the label was filled
};
