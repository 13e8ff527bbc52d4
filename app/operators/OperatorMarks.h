#pragma once
#include "Behaviour.h"

// They only mark objects of the operators' scenes.
class ForAdminAccountHandler : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
};

class URLTester : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
};
