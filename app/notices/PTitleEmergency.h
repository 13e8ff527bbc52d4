#pragma once
#include "EmergeData.h"
#include "SceneObject.h"

// The title's button to the emergency notice; hidden while there is none.
class PTitleEmergency : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(QQuickItem, gmoTarget, gmoTarget);
    Q_INVOKABLE void OnClick()
    {
        if (EmergeData::I().IsEnable()) EmergeData::I().OpenDialog();
    }

protected:
    void OnEnable() override { SceneObject::SetActive(gmoTarget, EmergeData::I().IsEnable()); }
};
