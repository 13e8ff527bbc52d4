#pragma once
#include "Behaviour.h"

// Ends its object after some seconds of game time: destroyed, or given back to the pool, where it counts afresh the
// next time it is taken.
class AutoDestroy : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(double destroyTime MEMBER DestroyTime)
    Q_PROPERTY(DESTROY_TYPE thisType MEMBER ThisType)

public:
    using Behaviour::Behaviour;
    enum DESTROY_TYPE { DESTROY = 0, DESPAWN = 1 };
    Q_ENUM(DESTROY_TYPE)

    double DestroyTime = 0;
    DESTROY_TYPE ThisType = DESTROY;

protected:
    void OnEnable() override { defaultTime = DestroyTime; }
    void OnUpdate() override;

private:
    double defaultTime = 0;
};
