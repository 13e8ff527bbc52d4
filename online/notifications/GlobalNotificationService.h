#pragma once
#include "GlobalNotificationRepository.h"
#include <memory>

// Town and dungeon schedule the notifications when the program is paused; NotificationManager::ResetNotification
// cancels them when it goes on. There is one for the whole run.
class GlobalNotificationService {
public:
    GlobalNotificationService() : _repo(std::make_unique<GlobalNotificationRepository>()) {}
    explicit GlobalNotificationService(std::unique_ptr<IGlobalNotificationRepository> repository)
        : _repo(std::move(repository))
    {
    }
    static GlobalNotificationService &I();

    bool CanSendNotification() const { return _repo->CanSendNotification(); }
    void SendCommonNotifications() { _repo->SendCommonNotifications(); }

private:
    std::unique_ptr<IGlobalNotificationRepository> _repo;
};

inline GlobalNotificationService &GlobalNotificationService::I()
{
    static GlobalNotificationService service;
    return service;
}
