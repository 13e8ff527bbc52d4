/*
 * Derives the rules on maintenance, versions and operators from the remote settings. Keys are
 * looked up at each call, so newly fetched values count at once, and absent ones have defaults
 * here.
 */
#include "RemoteConfigAppSettingRepository.h"
#include "RemoteConfigManager.h"
#include <QStringList>

static int Number(const char *key, int absent) { return RemoteConfigManager::S()->GetInt(key, absent); }
static DateTime Date(const char *key, const DateTime &absent = DateTime())
{
    return RemoteConfigManager::S()->GetDate(key, absent);
}

bool RemoteConfigAppSettingRepository::IsMaintenance(const DateTime &now, int version) const
{
    // Without dates both bounds are equal and no time lies strictly between them, so there is no
    // maintenance. The version bounds are inclusive.
    return Date("MaintenanceFrom") < now && now < Date("MaintenanceTo")
        && Number("MaintenanceVerFrom", 10000) <= version && version <= Number("MaintenanceVerTo", 10000);
}

bool RemoteConfigAppSettingRepository::IsPaymentMaintenance(const DateTime &now) const
{
    // The reverse of IsMaintenance: these dates enclose the time in which paying is possible.
    return now <= Date("Payment.From") || now >= Date("Payment.To", DateTime::Max());
}

bool RemoteConfigAppSettingRepository::IsOpened(int version, const DateTime &now) const
{
    // With ClosingVersion 10003 and ActiveVersion 10006, version 10003 is shut, 10004 and 10005
    // are open until CloseAt, and 10006 is open regardless of the date.
    if (version <= Number("ClosingVersion", 10003)) return false;
    return version >= Number("ActiveVersion", 10004) || WhenCloseVersion() > now;
}

bool RemoteConfigAppSettingRepository::IsClosing(int version, const DateTime &now) const
{
    return Number("ClosingVersion", 10003) < version && version < Number("ActiveVersion", 10004)
        && WhenCloseVersion() > now;
}

bool RemoteConfigAppSettingRepository::IsAdminUser(const QString &uid) const
{
    // Splitting "" gives one empty entry, which an empty uid would match. Ids are compared whole,
    // including any blanks around the commas.
    return !uid.isEmpty() && RemoteConfigManager::S()->GetString("AdminID", "").split(',').contains(uid);
}

DateTime RemoteConfigAppSettingRepository::WhenCloseVersion() const { return Date("CloseAt"); }
int RemoteConfigAppSettingRepository::SecWaitForTitleProcess() const { return Number("Sec.Wait.Start", 36000); }
