#pragma once
#include "IGlobalNotificationRepository.h"
#include <memory>

// Town and dungeon schedule the notifications when the program is paused; NotificationManager::ResetNotification
// cancels them when it goes on.
class GlobalNotificationService {
public:
    explicit GlobalNotificationService(std::unique_ptr<IGlobalNotificationRepository> repository)
        : _repo(std::move(repository))
    {
    }

    bool CanSendNotification() const { return _repo->CanSendNotification(); }
    void SendCommonNotifications() { _repo->SendCommonNotifications(); }

private:
    std::unique_ptr<IGlobalNotificationRepository> _repo;
};
