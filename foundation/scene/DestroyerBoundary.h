#pragma once
#include "Behaviour.h"
#include "GOHelper.h"
#include <QQuickItem>

// Gives what enters it back to the object pool. Whoever moves the object tells of the entry.
class DestroyerBoundary : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    Q_INVOKABLE void OnTriggerEnter(QQuickItem *other) { GOHelper::Despawn(other); }
};
