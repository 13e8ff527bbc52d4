#pragma once
#include "Behaviour.h"
#include "CacheService.h"
#include "ServiceHandlingManager.h"

// A scene that holds one begins with an empty cache.
class CacheManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    static CacheService *S() { return ServiceHandlingManager<CacheService>::S(); }

protected:
    void OnWake() override { S()->Init(); }
};
