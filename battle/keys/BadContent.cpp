#include "BadContent.h"
#include <QDebug>
#include <QSet>

void BadContent::Report(const QString &mistake)
{
    static QSet<QString> told;
    if (told.contains(mistake)) return;
    told.insert(mistake);
    qWarning().noquote() << "Bad content:" << mistake;
}
