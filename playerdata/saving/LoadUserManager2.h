#pragma once
#include "PlatformLoginManager.h"

class LoadUserManager2 {
public:
    static QString LoginID() { return PlatformLoginManager::LoginID(); }
};
