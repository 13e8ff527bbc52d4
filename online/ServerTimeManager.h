#pragma once
#include "UnixDatetime.h"
#include <functional>
#include <optional>

// The game's clocks and calendar. Now is Japan's wall clock, Now2 universal time; both start from the server's time and
// go on with real time. The game day changes at 05:00 and the week on Wednesday at 05:00 of Now; the family ending in 2
// changes at midnight of Now2.
class ServerTimeManager {
public:
    using Action = std::function<void()>;
    static constexpr int HOUR_SERVER_JST_ADD = 9;
    static constexpr int SERVER_DAY_CHANGE_HOUR = 5;
    static constexpr int SERVER_WEEK_CHANGE = 3;  // Wednesday, counted from Sunday = 0

    static inline DateTime ServerStartTime;                      // Now when the program started
    static inline bool Prepared = false;                         // ServerStartTime is set
    static inline std::optional<UnixDatetime> ServerStartTime2;  // Now2 when the program started

    static void Init(Action OnEnd);                        // asks the clock endpoint; OnEnd comes in any case
    static void Init2(Action OnEnd);                       // asks the backend for universal time
    static void SetServerStartTime(const DateTime &date);  // both clocks; an unmarked date is the device's
    static void UseDeviceClock();                          // for Now2, when no server can be asked
    static void Reset();                                   // as at the start of the program (tests)

    static DateTime CurrentTime();  // marked UTC: its texts end in "Z"
    static DateTime Now() { return CurrentTime(); }
    static UnixDatetime Now2();
    static DateTime ToUniversal(const DateTime &reading);  // of Now, as stamps of saves and the tables' times are
    static bool IsInvalidTime();                           // Now lies outside 2020 to 2050
    static std::optional<DateTime> TryParse(const QString &text) { return DateTime::Parse(text); }

    static DateTime CurrentSystemDay();  // the game day, at 00:00
    static DateTime CurrentSystemWeekStartDay() { return GetWeekStartDay(CurrentSystemDay()); }
    static DateTime CurrentSystemMonthStartDay();
    static DateTime GetWeekStartDay(const DateTime &day);   // the Wednesday on or before a game day
    static DateTime GetWeekStartTime(const DateTime &day);  // 05:00 of that Wednesday; give it a game day
    static DateTime ThisDayChangedTime();                   // when the current game day began
    static DateTime ThisDayChangingTime();                  // when it ends

    static DateTime GetSystemDay2(const DateTime &target = Now2().Get()) { return target.Date(); }
    static DateTime ThisDayPastChangeTime2(const DateTime &target = Now2().Get()) { return GetSystemDay2(target); }
    static DateTime ThisDayIncomingChangeTime2(const DateTime &target = Now2().Get())
    {
        return GetSystemDay2(target).AddDays(1);
    }

    // Whole seconds since 1900, the order of rankings and chats.
    static qint64 UnixTime(const DateTime &target = Now()) { return GetTick(target); }
    static qint64 GetTick(const DateTime &target);

    // Game time and tweens run at this scale. Refused while the player switched battle speed off, unless forced.
    static void SetTotalTimeScale(double value, bool force = false);
    static void ResetTotalTimeScale();

    // One question to a time server on the network (NTP); one of the two answers within 3 seconds.
    static inline QString NetworkTimeServer = "pool.ntp.org";
    static inline quint16 NetworkTimePort = 123;
    static void GetNetworkTime(std::function<void(const DateTime &)> OnEnd, Action OnError = {});
    static quint32 SwapEndianness(quint32 value);

    // Whether a wait of so many seconds is over. One with more left began while the clock was ahead, and is over, too.
    static bool IsWaitOver(double secondsLeft, double wait) { return secondsLeft <= 0 || secondsLeft > wait; }

    static QString UrlForServerTime() { return "https://localhost/main/gmt"; }
};
