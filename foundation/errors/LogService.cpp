#include "LogService.h"
#include <QDebug>

bool LogService::useLog = false;

void LogService::Write(QtMsgType level, const QString &value, const QStringList &prms)
{
    if (!useLog) return;
    const QByteArray text = (prms.isEmpty() ? value : TextFormat::Fill(value, prms)).toUtf8();
    const QMessageLogger logger;
    if (level == QtInfoMsg) logger.info("%s", text.constData());
    if (level == QtWarningMsg) logger.warning("%s", text.constData());
    if (level == QtCriticalMsg) logger.critical("%s", text.constData());
}
