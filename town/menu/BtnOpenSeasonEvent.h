#pragma once
#include "ControllerTown.h"

// On a button that a season brings to the menu.
class BtnOpenSeasonEvent : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    Q_INVOKABLE void OnClickBtn()
    {
        ControllerTown::Visit(&ControllerTown::CloseGrandMenu);
        ControllerTown::Visit(&ControllerTown::OnClickSeasonEvent);
    }
};
