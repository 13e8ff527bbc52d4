#pragma once
#include "DeployManager.h"
#include "SceneObject.h"

// Keeps an object only on the platforms of its list, or (with Enable off) only on the others.
class PlatformEnabler : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool enable MEMBER Enable)
    Q_PROPERTY(QStringList platforms MEMBER Platforms)

public:
    using Behaviour::Behaviour;
    WIRED_OPTIONAL(QQuickItem, target, Target);
    bool Enable = false;
    QStringList Platforms;

protected:
    void OnEnable() override
    {
        if (Platforms.contains(DeployManager::PlatformName()) != Enable) SceneObject::Destroy(Target);
        Remove();
    }
};
