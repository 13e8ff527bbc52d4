#include "DateTimeEx.h"
#include "UnixDatetime.h"

double DateTimeEx::ToUnixTime(const DateTime &dt) { return UnixDatetime(dt).Value; }
