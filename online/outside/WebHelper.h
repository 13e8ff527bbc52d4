#pragma once
#include "OrderedMap.h"
#include <functional>
#include <memory>

struct UserReport;

// The game's small doors to the outside: links, sharing, analytics and problem reports. Answers come in a later frame.
//
// A report is published (with a picture of the screen), filled and sent. It stays current until a send succeeded, so a
// failed one is sent again with all it holds.
class WebHelper {
public:
    using Action = std::function<void()>;
    using BoolAction = std::function<void(bool)>;

    static void OpenURL(const QString &escapedURL);  // web addresses only, in the system's browser
    static QString EscapedURL(const QString &url, const QString &param);
    static void ShareIntentCommon(const QString &body) { OpenShareIntent(body); }
    static void ShareIntentScreenshot(const QString &body);  // the text alone when the picture fails
    static void OpenTwitterTweet(const QString &body);
    static void OpenWWW(const QString &url, const std::function<void(bool, const QString &)> &OnEnd);
    static OrderedMap<QString> GetURLParams() { return {}; }
    static QString GetURLParamValue(const QString &key) { return ""; }
    static bool IsEnableSteamOverlay() { return true; }

    static void SendAnalytics(const QString &key);
    static void SendAnalytics(const QString &key, const QString &pkey, const QString &val);
    static void SendAnalytics(const QString &key, const OrderedMap<QString> &map);

    static std::shared_ptr<UserReport> CurrentReport;
    static void PublishReport(const Action &OnEnd);
    static void SetReportValue(const QString &key, const QString &value);
    static void SetReportAttachment(const QString &name, const QByteArray &bytes);
    static void AttachCommonFilesForReport();  // saves without their password, the run, errors
    static void SendReport(const QString &body, const BoolAction &OnEnd);
    static void SendReportOnPlayer(const QString &body, const BoolAction &OnEnd);

private:
    static void OpenShareIntent(const QString &body);
    static bool OpenShareIntentWithScreenshot(const QString &body);
};
