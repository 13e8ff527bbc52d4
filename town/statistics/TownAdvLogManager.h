#pragma once
#include "Behaviour.h"
#include "Label.h"

// The town's log of who was hired, went down and died; the newest first.
class TownAdvLogManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(Label, lblBody, LblBody);

    Q_INVOKABLE void CloseWindow();

protected:
    void OnEnable() override;
};
