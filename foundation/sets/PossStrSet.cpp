/*
 * Stores texts by key and reads dates back out of them, telling listeners at each Set. A date that
 * can't be parsed becomes the default DateTime.
 */
#include "PossStrSet.h"
#include "ServerTimeManager.h"

QString PossStrSet::Get(const QString &key) const
{
    const auto found = find(key);
    return found == end() ? "" : found->second;
}

void PossStrSet::Set(const QString &key, const QString &val)
{
    (*this)[key] = val;
    changed.Invoke(key, val);
}

DateTime PossStrSet::GetDate(const QString &key) const { return DateTime::Parse(Get(key)).value_or(DateTime()); }
bool PossStrSet::Past(const QString &key) const { return Past(key, ServerTimeManager::Now()); }
bool PossStrSet::Past(const QString &key, double seconds) const
{
    // Positive seconds move the compared time forward, so with 60 a date counts as past one minute
    // early.
    return Past(key, ServerTimeManager::Now().AddSeconds(seconds));
}
