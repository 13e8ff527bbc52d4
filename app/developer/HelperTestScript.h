#pragma once
#include "Behaviour.h"

// Shows in the log what the number parsers make of odd texts.
class HelperTestScript : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    Q_INVOKABLE void Number_ParsingTest();
};
