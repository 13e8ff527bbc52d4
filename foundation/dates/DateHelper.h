#pragma once
#include "DateTime.h"
#include "Routine.h"
#include <map>

// Dates and durations as texts, spans, the game day, which changes at 05:00, and the waits of routines.
class DateHelper {
public:
    static void Init() {}
    static qint64 Tick();  // whole seconds of the device's local clock, from year 1
    static qint64 Tick(const DateTime &time);
    static QString TimeDiff(const DateTime &a, const DateTime &b);  // of a - b: "1min-", "5min", "3hour", "2day"

    // These show the date as universal time.
    static QString GetDateString(const DateTime &dt, const QString &sepereter = "/");       // 2024/03/05
    static QString GetTimeString(const DateTime &dt, const QString &sepereter = ":");       // 09:05:07
    static QString GetTimeShortString(const DateTime &dt, const QString &sepereter = ":");  // 09:05
    static QString SecToTimeFormat(double sec);                                             // a duration: 100:00:07

    static bool IsInLifespanTime(
        const DateTime &Target, const DateTime &MinVal, const DateTime &MaxVal);           // without both ends
    static bool InSpan(const DateTime &Target, const DateTime &Min, const DateTime &Max);  // with both ends
    static bool InSpan(const DateTime &Min, const DateTime &Max);                          // of the server clock
    static bool IsSpanCovered(
        const DateTime &SpanAFrom, const DateTime &SpanATo, const DateTime &SpanBFrom, const DateTime &SpanBTo);

    static DateTime CurrentDate(const DateTime &Target);  // the game day of a reading
    static qint64 SecHour(int hour) { return hour * 3600LL; }
    static qint64 SecDay(int day) { return day * 86400LL; }

    // Any number of routines may wait with the same object: co_await DateHelper::GetWaitForSec(0.5).
    struct WaitForSec {
        float Sec = 0;
        Until operator co_await() const { return Seconds(Sec); }
    };
    static const WaitForSec &GetWaitForSec(float sec);
    static inline std::map<float, WaitForSec> StockedWaitSec;
};
