#pragma once
#include "Behaviour.h"

// Names the method that the back key calls on every behaviour of its object.
class EscKeyChild : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString message MEMBER Message)

public:
    using Behaviour::Behaviour;
    QString Message;
    void DoAction();

protected:
    void OnEnable() override;
    void OnDisable() override;  // also before it is destroyed
};
