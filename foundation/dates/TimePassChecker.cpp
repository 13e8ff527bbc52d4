#include "TimePassChecker.h"
#include "ServerTimeManager.h"

bool TimePassChecker::Check(const DateTime &Now, const DateTime &Next)
{
    if (Now <= DateTime::Parse(Value).value_or(DateTime())) return false;
    Value = Next.ToText();
    return true;
}

bool TimePassChecker::Check(const DateTime &Next) { return Check(ServerTimeManager::Now(), Next); }
bool TimePassChecker::Check(double AddVal) { return Check(ServerTimeManager::Now(), AddVal); }
