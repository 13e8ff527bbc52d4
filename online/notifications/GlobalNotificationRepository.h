#pragma once
#include "IGlobalNotificationRepository.h"
#include <QString>

// What the player is told while away: reminders, and the start of coming seasons, leagues and discounts.
class GlobalNotificationRepository : public IGlobalNotificationRepository {
public:
    bool CanSendNotification() const override;
    void SendCommonNotifications() override;

private:
    QString noteTest;  // an operator's note, repeated for the rest of the run
};
