#include "ErrorService.h"
#include "Preferences.h"
#include "S.h"
#include <QFileInfo>

QString ErrorService::GetJsonHistory() const
{
    PossStrSet history = errorHistory;
    for (const QString &file : Preferences::Broken())
        history.Set("Preferences", "damaged, kept as " + QFileInfo(file).fileName());
    return S::ToJson(history);
}
