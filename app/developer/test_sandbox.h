#pragma once
#include "Behaviour.h"
#include <QQmlComponent>

// Throws pooled copies of up to four templates about the middle of its object.
class test_sandbox : public Behaviour {
    Q_OBJECT
    QML_NAMED_ELEMENT(TestSandbox)

public:
    using Behaviour::Behaviour;
    WIRED_LIST(QQmlComponent, prefabs, prefabs);

    Q_INVOKABLE void Spawn(int number);  // from 1
};
