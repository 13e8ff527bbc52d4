/*
 * Takes the login id from PlatformLoginManager; its legacy id is empty.
 */
#pragma once
#include "PlatformLoginManager.h"

class PlatformService {
public:
    QString LoginID() const { return PlatformLoginManager::LoginID(); }
    QString CurrentLegacyID() const { return ""; }
};
