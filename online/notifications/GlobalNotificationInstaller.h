#pragma once
#include "GlobalNotificationRepository.h"
#include "GlobalNotificationService.h"

// Gives town and dungeon the same service and repository, for the whole run of the program.
class GlobalNotificationInstaller {
public:
    static GlobalNotificationService &GlobalNotification()
    {
        static GlobalNotificationService service(std::make_unique<GlobalNotificationRepository>());
        return service;
    }
};
