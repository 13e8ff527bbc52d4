/*
 * Converts the stored seconds to dates, texts and preferences and back.
 */
#include "UnixDatetime.h"
#include "NumberEx.h"
#include "Preferences.h"
#include <cmath>

// The fraction is cut off, not rounded: 12.9 becomes 12.
void UnixDatetime::Set(const DateTime &date) { Value = std::trunc(date.ToUnix()); }
DateTime UnixDatetime::Get() const { return DateTime::FromUnix(std::round(Value * 1000) / 1000); }
QString UnixDatetime::JSTCurrent() const { return "[JST] " + Get().AddHours(9).ToText("yyyy/MM/dd H:mm:ss"); }
// Plain notation with three decimals keeps milliseconds: 1.23456 is stored as 1.235.
void UnixDatetime::SavePP(const QString &key) const { Preferences::Set(key, QString::number(Value, 'f', 3)); }
void UnixDatetime::LoadPP(const QString &key) { Value = NumberEx::SafeDoubleParse(Preferences::Text(key)); }

UnixDatetime UnixDatetime::RestorePP(const QString &key)
{
    UnixDatetime restored;
    restored.LoadPP(key);
    return restored;
}
