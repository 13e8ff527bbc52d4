#include "BadContent.h"
#include <QDebug>
#include <QSet>

static QSet<QString> told;

void BadContent::Forget() { told.clear(); }

void BadContent::Report(const QString &mistake)
{
    if (told.contains(mistake)) return;
    told.insert(mistake);
    qWarning().noquote() << "Bad content:" << mistake;
}
