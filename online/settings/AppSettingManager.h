/*
 * Gives access to the shared AppSettingService; Service() returns what S() does.
 */
#pragma once
#include "AppSettingService.h"
#include "ServiceHandlingManager.h"

class AppSettingManager : public ServiceHandlingManager<AppSettingService> {
public:
    static AppSettingService *Service() { return S(); }
};
