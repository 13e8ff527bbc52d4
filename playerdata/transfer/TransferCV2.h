#pragma once
#include "Behaviour.h"
#include "StateMachine.h"

// Moves the golden shards that were bought and not yet spent to the sequel, once. The graph "transfer" calls the steps;
// the sequel's own store decides whether an account has moved already.
class TransferCV2 : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(StateMachine, thisFSM, ThisFSM);

    QString ConfirmBody;  // the question; empty when nothing can be moved
    QString ReasonBody;   // why not, or why it failed
    int RemainValue = 0;
    bool CanDo = false;
    bool StoreResult = false;  // moved, and recorded everywhere

    Q_INVOKABLE void TransferCV2_GetInfo();
    Q_INVOKABLE void DoStepConfirm();
    Q_INVOKABLE void TransferCV2_DoUpload();
    Q_INVOKABLE void DoStepResult();
    Q_INVOKABLE void DoStepClose();

private:
    void Answer(const QString &event);
};
