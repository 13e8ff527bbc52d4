#pragma once
#include "Behaviour.h"
#include "WiredList.h"
#include <QQmlComponent>

// Throws pooled copies of up to four templates about the middle of its object.
class test_sandbox : public Behaviour {
    Q_OBJECT
    QML_NAMED_ELEMENT(TestSandbox)
    Q_PROPERTY(QQmlListProperty<QQmlComponent> prefabs READ Wiring)

public:
    using Behaviour::Behaviour;
    QList<QPointer<QQmlComponent>> prefabs;

    Q_INVOKABLE void Spawn(int number);  // from 1

private:
    QQmlListProperty<QQmlComponent> Wiring() { return WiredList(this, prefabs); }
};
