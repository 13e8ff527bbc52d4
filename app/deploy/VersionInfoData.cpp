/*
 * Checks that the forms of the version agree.
 */
#include "VersionInfoData.h"
#include "NumberEx.h"
#include <QStringList>

QString VersionInfoData::ApplicationVersion() { return GAME_VERSION; }

bool VersionInfoData::CheckVersionNumber(int n) const
{
    const QStringList parts = Version.split('.');
    if (parts.size() != 3) return false;
    // "1.4.0" gives 1 * 10000 + 4 * 100 + 0 = 10400. Parts b and c must stay below 100, or two
    // versions share a number.
    return n
        == NumberEx::SafeLongParse(parts[0]) * 10000 + NumberEx::SafeLongParse(parts[1]) * 100
               + NumberEx::SafeLongParse(parts[2]);
}

bool VersionInfoData::IsValid() const
{
    return CheckVersion(Version) && CheckDtlVersion(DtlVersion) && CheckVersionNumber(VersionNum);
}
