#pragma once
#include "Behaviour.h"

// On a child of a list: what the quick filter searches.
class QuickFilterTarget : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString filterText MEMBER FilterText)

public:
    using Behaviour::Behaviour;
    QString FilterText;
};
