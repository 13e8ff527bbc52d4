#pragma once
#include "Behaviour.h"

// Marks the screen of a player's contacts in a scene.
class UserSocialScreen : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
public:
    using Behaviour::Behaviour;
};
