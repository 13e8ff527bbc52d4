#pragma once
#include "PlatformLoginManager.h"

// The save's side of the platform's sign-in: its ID, or "" when signed out.
class LoadUserManager2 {
public:
    static QString LoginID() { return PlatformLoginManager::LoginID(); }
};
