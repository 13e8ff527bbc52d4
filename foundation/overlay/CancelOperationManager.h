#pragma once
#include "CancelOperation.h"
#include "Singleton.h"

// Turns the back key (Escape) into the cancel of the control that was activated last and is still active. One press
// cancels one control; those under the fade cover or the loading overlay are out of reach.
class CancelOperationManager : public Behaviour, public Singleton<CancelOperationManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    QList<QPointer<CancelOperation>> Nodes;  // the last is the topmost
    bool Disabled = false;                   // for a while
    bool UseCanceling = true;                // the player's setting
    bool Canceling = false;                  // in the frame in which the key went down

    static void AddNode(CancelOperation *node);
    static void RemoveNode(CancelOperation *node);
    static void SetUseCanceling();  // reads the setting again
    static void SetDisabled(bool val);
    void DoCancel();

protected:
    void OnStart() override { SetUseCanceling(); }
    void OnUpdate() override;
};
