#pragma once
#include "EscKeyChild.h"
#include "Singleton.h"

// The back key by messages, for scenes without CancelOperationManager: beside it one press would cancel twice.
class EscKeyManager : public Behaviour, public Singleton<EscKeyManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    QList<QPointer<EscKeyChild>> KeyChildren;  // newest first

    void AddChildren(EscKeyChild *child)
    {
        if (!KeyChildren.contains(child)) KeyChildren.prepend(child);
    }
    void RemoveChildren(EscKeyChild *child) { KeyChildren.removeOne(child); }

protected:
    void OnUpdate() override;
};
