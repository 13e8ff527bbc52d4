#pragma once
#include "Behaviour.h"

// What the back key does for a control while it is active: `CancelOperation { onTargetAction: dialog.closeDialog() }`
class CancelOperation : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    void DoAction() { emit targetAction(); }

signals:
    void targetAction();

protected:
    void OnEnable() override;
    void OnDisable() override;
};
