#pragma once
#include "Behaviour.h"

// On a text field: the player's ID, to select and copy.
class IPFUserID : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

protected:
    void OnEnable() override;
};
