/*
 * Compares the present time with the windows in the settings. The texts are parsed anew at each
 * call, so replaced settings count at once, and a text that is no date raises FormatError out of
 * the query.
 */
#include "DateHelper.h"
#include "DeployManager.h"
#include "DeployVariables.h"
#include "ServerTimeManager.h"

static bool IsNowIn(const QString &start, const QString &end)
{
    return DateHelper::InSpan(
        ServerTimeManager::Now(), DeployManager::StandardParse(start), DeployManager::StandardParse(end));
}

bool DeployVariables::Payable() const { return IsNowIn(PayableStart, PayableEnd); }
bool DeployVariables::InMaintenance() const { return IsNowIn(MaintenanceStart, MaintenanceEnd); }
bool DeployVariables::CanSendLog() const { return IsNowIn(SendLogStart, SendLogEnd); }
bool DeployVariables::UnderSaveWebTest() const { return IsNowIn(SaveWebTestSpanStart, SaveWebTestSpanEnd); }

bool DeployVariables::IsNotPaymentVersion(const QString &version, const QString &platform) const
{
    return NotPayableVersionList.contains(version + platform);
}

void DeployVariables::_SetLastUpdated() { LastUpdated = ServerTimeManager::Now().ToText("u"); }
