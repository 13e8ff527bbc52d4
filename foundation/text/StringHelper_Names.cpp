/*
 * Tells whether a text contains a listed name anywhere, case-sensitively; an empty list gives
 * false.
 */
#include "DeployManager.h"
#include "StringHelper.h"
#include <algorithm>

bool StringHelper::ContainInvalidName(const QString &s)
{
    const QStringList &names = DeployManager::Values.InvalidNameList;
    return std::any_of(names.begin(), names.end(), [&](const QString &name) { return s.contains(name); });
}
