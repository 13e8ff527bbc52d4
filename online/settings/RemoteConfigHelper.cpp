/*
 * Reads remote settings by key with fixed defaults, and logs a warning as long as no answer has
 * arrived. FetchConfig hooks AfterFetch to the Fetched event and starts the request; the event
 * then sets IsReady. The warning doesn't stop a read, which returns whatever value is known.
 */
#include "RemoteConfigHelper.h"
#include "DebugHelper.h"
#include "RemoteConfigManager.h"
#include "ServerTimeManager.h"

void RemoteConfigHelper::FetchConfig()
{
    // The initialiser of a static runs once, so a repeated FetchConfig asks again without a second
    // listener. It stands before Init so that no answer is missed.
    static const bool listens = (RemoteConfigManager::S()->Fetched.AddListener(AfterFetch), true);
    Q_UNUSED(listens)
    RemoteConfigManager::S()->Init();
}

void RemoteConfigHelper::AfterFetch()
{
    IsReady = true;
    DebugHelper::L("[RemoteConfigHelper] Fetched! (Remote)");
}

void RemoteConfigHelper::CheckFetched()
{
    if (!IsReady) DebugHelper::W("[RemoteConfigHelper] Config is not fetched yet!");
}

QString RemoteConfigHelper::GetString(const QString &key)
{
    CheckFetched();
    return RemoteConfigManager::S()->GetString(key, "");
}

int RemoteConfigHelper::GetInt(const QString &key)
{
    CheckFetched();
    return RemoteConfigManager::S()->GetInt(key, 0);
}

bool RemoteConfigHelper::GetBool(const QString &key)
{
    CheckFetched();
    return RemoteConfigManager::S()->GetBool(key, false);
}

qint64 RemoteConfigHelper::GetLong(const QString &key)
{
    CheckFetched();
    // Read as text because the value may exceed an int; toLongLong gives 0 for an absent or
    // unreadable number.
    return RemoteConfigManager::S()->GetString(key, "").toLongLong();
}

DateTime RemoteConfigHelper::GetDate(const QString &key)
{
    return ServerTimeManager::TryParse(GetString(key)).value_or(DateTime());
}
