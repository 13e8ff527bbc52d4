/*
 * Stands between the game and the device's notifications: it initialises the platform when first
 * needed, logs what is asked for and adds icons and a channel to the content. Each request goes
 * through InitNotification and ends with a log line if the platform isn't ready.
 */
#include "NotificationManager.h"
#include "DebugHelper.h"
#include "L.h"

bool NotificationManager::InitNotification()
{
    // A failed attempt isn't remembered, so the next request tries again.
    if (!IsEnable()) NotificationPlatform::Initialize();
    return IsEnable();
}

void NotificationManager::AddNotification(
    const QString &title, const QString &body, const QString &category, int delaySeconds)
{
    const QString what = L::F("AddNotification '{0}' '{1}' +{2}sec", title, body, delaySeconds);
    if (!InitNotification()) return DebugHelper::L("X - " + what + " :IsNotInit...");
    DebugHelper::L("O - " + what);
    NotificationPlatform::Schedule(PrepareNotificationContent(body, title, category), delaySeconds);
}

void NotificationManager::ResetNotification()
{
    if (!InitNotification()) return DebugHelper::L("X - ResetNotification :IsNotInit...");
    DebugHelper::L("O - ResetNotification");
    // Drops what is still waiting as well as what is already on the screen; either alone would
    // leave old notifications behind.
    NotificationPlatform::CancelAllPending();
    NotificationPlatform::ClearAllDelivered();
}

NotificationPlatform::Content NotificationManager::PrepareNotificationContent(
    const QString &body, const QString &title, const QString &category)
{
    // Content begins with the title, whereas the parameters begin with the body.
    return {title, body, GetCategorySetting(category), "icon_0", "icon_1"};
}

QString NotificationManager::GetCategorySetting(const QString &tag)
{
    // clang-format off
    static const QHash<QString, QString> channels{
        {"Campaign", "cindervaults.cv1.campaign"},
        {"League", "cindervaults.cv1.league"},
        {"Other", "cindervaults.cv1.other"},
        {"OtherGame", "cindervaults.othergames.info"},
        {"Season", "cindervaults.cv1.season"},
    };
    // clang-format on
    return channels.value(tag);
}
