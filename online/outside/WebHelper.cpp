/*
 * Passes links, share texts and analytics events on, fetches pages, and builds problem reports.
 * The report methods share one pointer, CurrentReport: PublishReport creates the report, the
 * SetReport methods fill it, and the file's own Send hands it to one of the two ReportService
 * calls. Publishing has to come first, since the setters silently do nothing without a report and
 * sending then answers false.
 */
#include "WebHelper.h"
#include "Analytics.h"
#include "AsyncManager.h"
#include "DebugHelper.h"
#include "DeployManager.h"
#include "Http.h"
#include "L.h"
#include "Links.h"
#include "LoadingManager.h"
#include "Machine.h"
#include "PlatformLoginManager.h"
#include "S.h"
#include "ServerTimeManager.h"
#include "Stage.h"
#include "ToastManager.h"
#include "UserData.h"
#include "UserReport.h"
#include <QUrl>

static const QString SocialNetwork = "https://twitter.com";

// ---- links and sharing

void WebHelper::OpenURL(const QString &escapedURL) { Links::Open(escapedURL); }
// Only param is encoded; url is taken as it stands and has to end where the value belongs. With
// "…?text=" and "a&b" the result ends in "?text=a%26b".
QString WebHelper::EscapedURL(const QString &url, const QString &param) { return url + QUrl::toPercentEncoding(param); }

// Desktops have no share sheet: the text lies on the clipboard, ready to be pasted, and a picture in the data folder.
void WebHelper::OpenShareIntent(const QString &body)
{
    Machine::I().SetClipboard(body);
    ToastManager::AddBody(L::S("LB-Share-Text"));
}

// The picture is saved first, so on false neither the clipboard nor the toast has been touched and
// the caller can still share the text alone. The file name is fixed, so each share replaces the
// picture before it.
bool WebHelper::OpenShareIntentWithScreenshot(const QString &body)
{
    const QString picture = Machine::I().Data.filePath("shared.png");
    if (!Stage::I().Picture().save(picture)) return false;
    Machine::I().SetClipboard(body);
    ToastManager::AddBody(L::S("LB-Share-Picture", QDir::toNativeSeparators(picture)));
    return true;
}

void WebHelper::ShareIntentScreenshot(const QString &body)
{
    if (OpenShareIntentWithScreenshot(body)) return;
    DebugHelper::W("The shared picture can't be written.");
    OpenShareIntent(body);
}

void WebHelper::OpenTwitterTweet(const QString &body)
{
    OpenURL(EscapedURL(SocialNetwork + "/intent/tweet?text=", body));
}

void WebHelper::OpenWWW(const QString &url, const std::function<void(bool, const QString &)> &OnEnd)
{
    // The lambda copies url and OnEnd, because the reply may come after the caller's own are gone.
    Http::Send(
        {.Address = url, .OnProgress = LoadingManager::ProgressNotifier()}, [url, OnEnd](const HttpReply &reply) {
            // Status 0 means that no HTTP answer came, and then reply.Error holds the reason. So
            // 200 and 304 are successes, 404 and 0 are failures.
            const bool ok = reply.Status && reply.Status < 400;
            if (!ok) {
                DebugHelper::W("WWWHelper OpenWWW " + url);
                DebugHelper::W(reply.Status ? "HTTP status " + QString::number(reply.Status) : reply.Error);
            }
            // On failure the caller gets an empty text; the reason goes to the log only.
            if (OnEnd) OnEnd(ok, ok ? reply.Text() : "");
        });
}

// ---- analytics

void WebHelper::SendAnalytics(const QString &key)
{
    Analytics::CustomEvent(key);
    DebugHelper::L("Sent Analytics :" + key);
}

void WebHelper::SendAnalytics(const QString &key, const QString &pkey, const QString &val)
{
    Analytics::CustomEvent(key, {{pkey, val}});
    DebugHelper::L(S::F("Sent Analytics :{0} :{1}={2}", key, pkey, val));
}

void WebHelper::SendAnalytics(const QString &key, const OrderedMap<QString> &map)
{
    Analytics::CustomEvent(key, map);
    DebugHelper::L("Sent Analytics :" + key + " :" + S::ToJson(map));
}

// ---- problem reports

std::shared_ptr<UserReport> WebHelper::CurrentReport;

static std::shared_ptr<UserReport> NewReport()
{
    auto report = std::make_shared<UserReport>();
    report->Dimensions["Category"] = "Bug";
    report->Fields = {{"Category", "Bug"}, {"UserID", UserData::UserID()},
        {"Version", DeployManager::CurrentGameDetailVersion()}, {"ServerTime", ServerTimeManager::Now().ToText("O")}};
    // Without a platform login these two fields are absent, not empty.
    if (UserData::IsEnablePlatformLogin()) {
        report->Fields["PlatformID"] = PlatformLoginManager::LoginID();
        report->Fields["LegacyID"] = PlatformLoginManager::LegacyID();
    }
    // The picture fits into 800 by 800 and keeps its shape: 1920 by 1080 becomes 800 by 450.
    // Smaller ones are enlarged.
    report->Thumbnail = Stage::I().Picture().scaled(800, 800, Qt::KeepAspectRatio, Qt::SmoothTransformation);
    report->Screenshots << report->Thumbnail;
    return report;
}

void WebHelper::PublishReport(const Action &OnEnd)
{
    // A report that is still waiting is kept with its old picture and fields, so publishing again
    // after a failed send loses nothing. OnEnd runs in both cases.
    if (!CurrentReport) CurrentReport = NewReport();
    AsyncManager::RunReturn(OnEnd);
}

void WebHelper::SetReportValue(const QString &key, const QString &value)
{
    if (CurrentReport) CurrentReport->Fields[key] = value;
}

void WebHelper::SetReportAttachment(const QString &name, const QByteArray &bytes)
{
    // Attachments are appended: the same name twice gives two of them, while a field set twice
    // keeps its last value.
    if (CurrentReport) CurrentReport->Attachments.append({name + ".json", name + ".json", "text/plain", bytes});
}

static void Send(const QString &body, const auto &send, const WebHelper::BoolAction &OnEnd)
{
    if (!WebHelper::CurrentReport) return AsyncManager::RunBoolReturn(OnEnd, false);
    // The summary is built anew from body at each try, so repeated sends don't pile up prefixes.
    // Version 1.2 and "Stuck" give "[CV1 v1.2] Stuck".
    WebHelper::CurrentReport->Summary = "[CV1 v" + DeployManager::CurrentGameVersion() + "] " + body;
    send(*WebHelper::CurrentReport, [OnEnd](bool sent) {
        // The service was given a reference to this very object, so the pointer may be dropped
        // only once the answer is there.
        if (sent) WebHelper::CurrentReport.reset();
        AsyncManager::RunBoolReturn(OnEnd, sent);
    });
}

void WebHelper::SendReport(const QString &body, const BoolAction &OnEnd) { Send(body, ReportService::Send, OnEnd); }
void WebHelper::SendReportOnPlayer(const QString &body, const BoolAction &OnEnd)
{
    Send(body, ReportService::SendOnPlayer, OnEnd);
}
