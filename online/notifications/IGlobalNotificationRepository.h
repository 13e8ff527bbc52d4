/*
 * Separates the service from the source of the notifications' texts and times.
 */
#pragma once

class IGlobalNotificationRepository {
public:
    virtual ~IGlobalNotificationRepository() = default;
    virtual bool CanSendNotification() const = 0;
    virtual void SendCommonNotifications() = 0;
};
