#pragma once
#include "NotificationPlatform.h"

// Notifications that the device shows while the game is away. Without a platform for them everything does nothing.
class NotificationManager {
public:
    static bool IsEnable() { return NotificationPlatform::IsInitialized(); }
    static bool InitNotification();  // whether it is enabled then
    static void AddNotification(const QString &title, const QString &body, const QString &category, int delaySeconds);
    static void ResetNotification();  // also those that have been shown
    static NotificationPlatform::Content PrepareNotificationContent(
        const QString &body, const QString &title, const QString &category);
    static QString GetCategorySetting(const QString &tag);  // the channel's id; "" for an unknown tag
};
