#pragma once
#include "DateTime.h"
#include <QHash>
#include <functional>

struct LocalCacheLogicData {
    QString Key;
    QByteArray Data;
    DateTime ClearedAt;  // stale after this server time

    QString WillEnd() const;
};

// Recent answers of the service, in memory, so that a screen that is opened again needn't ask again.
class CacheService {
public:
    bool UseDebug = false;
    QHash<QString, LocalCacheLogicData> CacheList;

    void Init() { CacheList.clear(); }
    // A hit answers inside the call, a miss on the next frame.
    void UseCache(const QString &Key, const std::function<void(const QByteArray &)> &OnCached,
        const std::function<void()> &OnNoCache);
    void StoreCache(const QString &Key, const QByteArray &bytes, const DateTime &EndAt);
    void RemoveCache(const QString &Key) { CacheList.remove(Key); }

private:
    void Log(const QString &line) const;
};
