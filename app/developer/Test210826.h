#pragma once
#include "Behaviour.h"

// Repairs lists of a save by an older copy of them, both as JSON. Started by hand, like all tools here; the result is
// in the log.
class Test210826 : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString backup MEMBER backup)
    Q_PROPERTY(QString current MEMBER current)

public:
    using Behaviour::Behaviour;
    QString backup, current;

    Q_INVOKABLE QString DoMoveParts();  // lab parts that the tables don't know; returns the repaired list
    Q_INVOKABLE QString DoMoveFoods();  // contracts whose states have other amounts
};
