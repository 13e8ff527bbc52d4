#pragma once
#include "Behaviour.h"
#include "Label.h"
#include "Syndicate2Service.h"

// The card of the player's syndicate: its name, how full it is, and the code to pass on.
class PSyndicateInfo : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    Syndicate2Service &Syndicate = Syndicate2Service::I();
    WIRED(Label, lblName, LblName);
    WIRED(Label, lblStatus, LblStatus);

    void SetVisual();
    Q_INVOKABLE void OnClickCopyCode();
};
