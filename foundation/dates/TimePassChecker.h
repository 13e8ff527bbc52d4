#pragma once
#include "DateTime.h"

// Lets an action pass at most once per interval: a check passes when now is later than the stored moment, and then
// stores the next one. A new one passes its first check. Now is the server clock where it isn't given.
class TimePassChecker {
public:
    QString Value;  // the next moment, as text

    TimePassChecker() : TimePassChecker(DateTime()) {}
    explicit TimePassChecker(const DateTime &Next) : Value(Next.ToText()) {}

    bool Check(const DateTime &Now, const DateTime &Next);
    bool Check(const DateTime &Next);
    bool Check(const DateTime &Now, double AddVal) { return Check(Now, Now.AddSeconds(AddVal)); }
    bool CheckMin(const DateTime &Now, double AddVal) { return Check(Now, Now.AddMinutes(AddVal)); }
    bool CheckHour(const DateTime &Now, double AddVal) { return Check(Now, Now.AddHours(AddVal)); }
    bool CheckDay(const DateTime &Now, double AddVal) { return Check(Now, Now.AddDays(AddVal)); }
    bool Check(double AddVal);
    bool CheckMin(double AddVal) { return Check(AddVal * 60); }
    bool CheckHour(double AddVal) { return Check(AddVal * 3600); }
    bool CheckDay(double AddVal) { return Check(AddVal * 86400); }
};
