#pragma once
#include "DateTime.h"

class DateTimeEx {
public:
    static QString ToS(const DateTime &dt) { return dt.ToText("u"); }  // 2023-01-15 09:05:07Z, as the date reads
    static double ToUnixTime(const DateTime &dt);                      // whole seconds since 1970
};

class DatetimeEx {
public:
    static bool IsInSpan(const DateTime &Target, const DateTime &From, const DateTime &To)
    {
        return From <= Target && Target <= To;
    }
};
