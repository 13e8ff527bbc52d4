#include "UserReport.h"
#include "AsyncManager.h"
#include "DateTime.h"
#include "Json.h"
#include "Machine.h"
#include <QSaveFile>

static bool Write(const QDir &folder, const QString &name, const QByteArray &bytes)
{
    QSaveFile file(folder.filePath(name));
    return file.open(QIODevice::WriteOnly) && file.write(bytes) == bytes.size() && file.flush() && file.commit();
}

static bool Keep(const UserReport &report)
{
    const QDir reports(Machine::I().Data.filePath("reports"));
    const QString date = DateTime::FromUnix(Machine::I().UtcNow()).ToText("yyyyMMdd-HHmmss");
    QString name = date;
    for (int number = 2; reports.exists(name); ++number) name = date + '-' + QString::number(number);
    const QDir folder(reports.filePath(name));

    OrderedMap<QString> about = report.Fields;
    about["Summary"] = report.Summary;
    bool kept = folder.mkpath(".") && Write(folder, "report.json", Json::Write(about));
    for (qsizetype i = 0; i < report.Screenshots.size(); ++i)
        kept &= report.Screenshots[i].save(folder.filePath("screen" + QString::number(i + 1) + ".png"));
    for (const auto &attachment : report.Attachments) kept &= Write(folder, attachment.FileName, attachment.Bytes);
    return kept;
}

void ReportService::Send(const UserReport &report, const std::function<void(bool)> &OnEnd)
{
    const bool sent = !Fails && Keep(report);
    AsyncManager::AddDelayedAction(Delay, [OnEnd, sent] {
        if (OnEnd) OnEnd(sent);
    });
}
