#pragma once
#include <QList>
#include <QString>

// The device's notifications. This one only keeps what it was given, for machines that show none.
class NotificationPlatform {
public:
    struct Content {
        QString Title, Body, Category, SmallIcon, LargeIcon;
    };
    struct Scheduled : Content {
        int Delay = 0;  // seconds from the moment of scheduling
    };

    static bool IsInitialized() { return isInitialized; }
    static void Initialize() { isInitialized = !Fails; }
    static void Schedule(const Content &content, int delay) { Pending.append({content, delay}); }
    static void CancelAllPending() { Pending.clear(); }
    static void ClearAllDelivered() {}

    // For tests.
    static inline bool Fails = false;  // it can't be initialised
    static inline QList<Scheduled> Pending;
    static void Reset();

private:
    static inline bool isInitialized = false;
};

inline void NotificationPlatform::Reset()
{
    isInitialized = Fails = false;
    Pending.clear();
}
