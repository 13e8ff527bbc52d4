#pragma once
#include "GOHelper.h"
#include "SceneObject.h"

// Brings the header into a screen that has a place for it, once.
class NewHeaderSlot : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *target MEMBER Target)
    Q_PROPERTY(QQmlComponent *header MEMBER Header)

public:
    using Behaviour::Behaviour;
    QPointer<QQuickItem> Target;
    QPointer<QQmlComponent> Header;

protected:
    void OnEnable() override
    {
        if (SceneObject::Children(Target).isEmpty()) GOHelper::AddLoadedUI(Header, Target);
    }
};
