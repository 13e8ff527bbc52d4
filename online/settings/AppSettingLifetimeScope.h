#pragma once
#include "AppSettingManager.h"
#include "Behaviour.h"
#include "RemoteConfigAppSettingRepository.h"

// Stands above all scenes and settles where the application's settings come from: the operators' remote values.
class AppSettingLifetimeScope : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

protected:
    void OnWake() override
    {
        AppSettingManager::SetS(
            std::make_shared<AppSettingService>(std::make_unique<RemoteConfigAppSettingRepository>()));
    }
};
