/*
 * Names this run at the start and lets the service decide whether preferences may be written.
 */
#pragma once
#include "Behaviour.h"
#include "Preferences.h"
#include "ServiceHandlingManager.h"
#include "SingleSessionService.h"

class SingleSessionManager : public Behaviour, public ServiceHandlingManager<SingleSessionService> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

protected:
    void OnStart() override
    {
        /* Comes first: MayWrite stores CurrentProcess, which is empty until then. */
        S()->SetProcess();
        Preferences::CanWrite = [] { return S()->MayWrite(); };
    }
};
