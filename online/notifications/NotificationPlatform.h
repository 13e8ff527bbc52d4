#pragma once
#include <QList>
#include <QString>

// The device's notifications: what is due while the game is paused shows through the desktop's own service
// (org.freedesktop.Notifications). A desktop without one shows nothing. Nobody ever waits for the service.
class NotificationPlatform {
public:
    struct Content {
        QString Title, Body, Category, SmallIcon, LargeIcon;
    };
    struct Scheduled : Content {
        int Delay = 0;  // seconds from the moment of scheduling
        double Due = 0;
    };

    static bool IsInitialized() { return isInitialized; }
    static void Initialize() { isInitialized = !Fails; }
    static void Schedule(const Content &content, int delay);
    static void CancelAllPending() { Pending.clear(); }
    static void ClearAllDelivered();

    static inline QList<Scheduled> Pending;
    static inline bool Fails = false;   // it can't be initialised (tests)
    static inline int Patience = 2000;  // milliseconds for the service's answer
    static void Reset();

private:
    static void ShowDue();
    static inline bool isInitialized = false;
};
