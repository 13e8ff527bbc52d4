#pragma once
#include "GOHelper.h"
#include "SceneObject.h"

// Brings the header into a screen that has a place for it, once.
class NewHeaderSlot : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED_OPTIONAL(QQuickItem, target, Target);
    WIRED_OPTIONAL(QQmlComponent, header, Header);

protected:
    void OnEnable() override
    {
        if (SceneObject::Children(Target).isEmpty()) GOHelper::AddLoadedUI(Header, Target);
    }
};
