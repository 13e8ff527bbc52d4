#pragma once
#include "SceneObject.h"

// Switches an object on or off when the scene says so.
class Disabler : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool flg MEMBER Flg)

public:
    using Behaviour::Behaviour;
    WIRED_OPTIONAL(QQuickItem, target, Target);
    bool Flg = false;

    Q_INVOKABLE void DoAction() { SceneObject::SetActive(Target, Flg); }
};
