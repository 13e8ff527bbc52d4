/*
 * Delivers a user's report with its attachments and screenshots, either into a folder on this
 * machine or into the service's logs. Send chooses by whether a service address is configured. For
 * the service the text goes first and decides the result, and the files follow under names that
 * begin with the same ID. OnEnd receives whether the report was delivered.
 */
#include "UserReport.h"
#include "DUVManager.h"
#include "DateTime.h"
#include "DebugHelper.h"
#include "Machine.h"
#include "S.h"
#include "ServiceKeys.h"
#include "StoreFile.h"
#include "UserData.h"
#include <QBuffer>

static QList<UserReport::Attachment> Files(const UserReport &report)
{
    QList<UserReport::Attachment> files = report.Attachments;
    for (const QImage &picture : report.Screenshots) {
        // With two attachments the first picture gives 2 - 2 + 1, hence "screen1". A picture that
        // can't be encoded is skipped and its number goes to the next.
        const QString name = "screen" + QString::number(files.size() - report.Attachments.size() + 1);
        QBuffer bytes;
        if (picture.save(&bytes, "JPG", 85)) files.append({name, name + ".jpg", "image/jpeg", bytes.data()});
    }
    return files;
}

static QByteArray Text(const UserReport &report)
{
    OrderedMap<QString> about = report.Fields;
    // Replaces a field of the same name, if the report has one.
    about["Summary"] = report.Summary;
    return Json::Write(about);
}

// ---- on this machine

static bool Keep(const UserReport &report)
{
    const QDir reports(ReportService::Folder());
    const QString date = DateTime::FromUnix(Machine::I().UtcNow()).ToText("yyyyMMdd-HHmmss");
    QString name = date;
    // Reports of the same second get the endings "-2", "-3" and so on, so none overwrites another.
    for (int number = 2; reports.exists(name); ++number) name = date + '-' + QString::number(number);
    const QDir folder(reports.filePath(name));

    bool kept = folder.mkpath(".") && StoreFile::Replace(folder.filePath("report.json"), {Text(report)});
    // One file that fails makes the result false, but the others are still written.
    for (const auto &file : Files(report)) kept &= StoreFile::Replace(folder.filePath(file.FileName), {file.Bytes});
    return kept;
}

// ---- among the logs of the service

static void SendText(const QString &id, const UserReport &report, const ReportService::BoolAction &OnEnd)
{
    DUVManager::S()->SendLog(
        id, UserData::UserID(), "Report", Text(report), DUVService::SecondYear(1),
        [OnEnd](const QString &) { OnEnd(true); },
        [OnEnd](const QString &error) {
            DebugHelper::W(error);
            OnEnd(false);
        });
}

// The text has arrived; a file that is refused doesn't change that. A log holds less than a long player's save, so
// files go in parts: "userdata.json", "userdata.json.1", ...
static void SendFiles(const QString &id, const UserReport &report, const ReportService::BoolAction &OnEnd)
{
    constexpr qsizetype part = 192 << 10;
    OrderedMap<QString> logs;
    for (const auto &file : Files(report)) {
        const QString text = file.Bytes.toBase64(), name = id + '.' + file.FileName;
        // A part is 196608 characters, a multiple of four, so it can be decoded by itself. A file
        // of 300000 bytes becomes 400000 characters: two full parts and one of 6784, the later
        // ones ending in ".1" and ".2". An empty file sends nothing.
        for (qsizetype at = 0; at < text.size(); at += part)
            logs[at ? name + '.' + QString::number(at / part) : name] = text.mid(at, part);
    }
    // Counts one more than the logs. The call after the loop takes that one away, so OnEnd runs
    // even without files, and never before the last log is handed over. Refused logs count down
    // too.
    const auto end = [OnEnd, waiting = std::make_shared<size_t>(logs.size() + 1)](const QString &) {
        if (!--*waiting) OnEnd(true);
    };
    for (const auto &[name, text] : logs)
        DUVManager::S()->SendLog(name, UserData::UserID(), "ReportFile", text, DUVService::SecondYear(1), end, end);
    end("");
}

static QString NewID() { return S::F("{0}.Report.{1}", UserData::UserID(), S::R(8)); }

// ----

bool ReportService::HasService() { return !ServiceKeys::Configured().Address.isEmpty(); }
QString ReportService::Folder() { return Machine::I().Data.absoluteFilePath("reports"); }

void ReportService::Send(const UserReport &report, const BoolAction &OnEnd)
{
    if (Fails || !HasService()) return OnEnd(!Fails && Keep(report));
    const QString id = NewID();
    // Files are sent only once the text has arrived; without it they would belong to no report.
    SendText(id, report, [=](bool sent) { sent ? SendFiles(id, report, OnEnd) : OnEnd(false); });
}

void ReportService::SendOnPlayer(const UserReport &report, const BoolAction &OnEnd)
{
    // Without a configured address the text goes through DUVManager first, and Send keeps the full
    // report on this machine only if that succeeded.
    if (HasService()) return Send(report, OnEnd);
    SendText(NewID(), report, [=](bool sent) { sent ? Send(report, OnEnd) : OnEnd(false); });
}
