/*
 * Keeps answers by key, each with its own end. The end is compared with Now, so EndAt must be a
 * reading of that clock. A stale entry isn't deleted when found; it stays until it is replaced,
 * removed or cleared by Init.
 */
#include "CacheService.h"
#include "AsyncManager.h"
#include "DateTimeEx.h"
#include "DebugHelper.h"
#include "ServerTimeManager.h"

QString LocalCacheLogicData::WillEnd() const { return DateTimeEx::ToS(ClearedAt); }

void CacheService::Log(const QString &line) const
{
    if (UseDebug) DebugHelper::L("CacheService.UseCache " + line + ".");
}

void CacheService::UseCache(
    const QString &Key, const std::function<void(const QByteArray &)> &OnCached, const std::function<void()> &OnNoCache)
{
    Log("@" + Key);
    if (CacheList.contains(Key)) {
        // A copy, so OnCached may store or remove entries while it uses the bytes.
        const LocalCacheLogicData entry = CacheList.value(Key);
        Log("@" + Key + " EndAt " + entry.WillEnd());
        // The end itself still counts: an entry ending at 12:00:00 is used then and missed at
        // 12:00:01.
        if (ServerTimeManager::Now() <= entry.ClearedAt) {
            Log("@" + Key + " used cache");
            if (OnCached) OnCached(entry.Data);
            return;
        }
        Log("@" + Key + " not use cache");
    } else {
        Log("No Cache! @" + Key);
    }
    if (OnNoCache) AsyncManager::AddAction(OnNoCache);
}

void CacheService::StoreCache(const QString &Key, const QByteArray &bytes, const DateTime &EndAt)
{
    CacheList[Key] = {Key, bytes, EndAt};
}
