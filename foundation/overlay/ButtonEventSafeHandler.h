#pragma once
#include "Behaviour.h"
#include "Button.h"

// Lets the first click of a button through and drops those of the next second, for buttons that pay or answer.
class ButtonEventSafeHandler : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(double delaySec MEMBER DelaySec)

public:
    using Behaviour::Behaviour;
    WIRED_OPTIONAL(Button, btnTarget, btnTarget);
    double DelaySec = 1;

signals:
    void clickEvent();  // what a click that passes does

protected:
    void OnEnable() override;
    void OnDisable() override { disconnect(disp); }

private:
    void Click();
    QMetaObject::Connection disp;
    double openAt = 0;  // real time from which clicks pass again
};
