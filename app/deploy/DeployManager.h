#pragma once
#include "DateTime.h"
#include "DeployVariables.h"
#include "GameLanguage.h"
#include "VersionInfoData.h"
#include <QPointer>
#include <concepts>
#include <functional>

class QQuickItem;

// What this build and its deployment have settled, the online state, and how an error is shown. The settings in force
// are Values; the start installs DefaultValues, the content's asset "deploy" replaces them.
class DeployManager {
public:
    using Action = std::function<void()>;
    using BoolAction = std::function<void(bool)>;

    static constexpr auto PLAYER_PREFS_LANG = GameLanguage::Key;
    static constexpr auto SAVEKEY_RECENT_DEPLOY = "recent_deploy";

    // ---- settings
    static DeployVariables Values;
    static DeployVariables DefaultValues;
    static bool HasValues;  // some are in force
    static VersionInfoData VersionData;
    static DateTime FinishVersionDate;  // end of service of this version
    static inline QStringList &SupportedLangs = GameLanguage::Supported;
    static QString LoadedHash;  // of the settings loaded last
    static QString URLBaseServerContent;
    static bool DebugMode, AutoClearCache, ForceCrash;
    static QPointer<QQuickItem> GOReporter;  // the developers' log viewer; lives above all scenes

    static void SetValues(const DeployVariables &values);
    static void LoadServerDataSO(const BoolAction &OnEnd, int tries);  // a failed load leaves the old ones in force
    static void LoadServerDataByLocal(const BoolAction &OnEnd);        // the copy of an earlier run
    static QString GetNewsRSSKey();
    static void Reset();  // as at the start of the program (tests)

    // ---- build and platform
    static QString CurrentGameVersion() { return VersionData.Version; }
    static QString CurrentGameDetailVersion() { return VersionData.DtlVersion; }
    static int CurrentGameVersionNumber() { return VersionData.VersionNum; }
    static QString Version() { return CurrentGameVersion(); }  // shorter names for these three
    static QString GameVersion() { return CurrentGameVersion(); }
    static QString DtlVersion() { return CurrentGameDetailVersion(); }
    static QString GameDetailVersion() { return CurrentGameDetailVersion(); }
    static int VersionNum() { return CurrentGameVersionNumber(); }
    static int GameVersionNumber() { return CurrentGameVersionNumber(); }
    static bool CheckVersionForRelease(const QString &text) { return VersionData.CheckVersion(text); }
    static bool IsReleasingVersionValid(const QString &text) { return text.contains(VersionData.Version); }
    static QString PlatformName() { return "Android"; }  // records and products go by it, on every machine
    static QString PlatformShortName() { return "A"; }
    static bool IsMobile() { return true; }
    static bool IsAutoTest();
    static void SetIsAutoTest(bool value);
    static bool IsShowPerf();
    static void SetIsShowPerf(bool value);
    static bool IsDebugMode() { return DebugMode; }
    static bool ForTest() { return DebugMode; }
    static bool IsAutoClearCache() { return AutoClearCache; }
    static bool IsForceCrash() { return ForceCrash; }
    static void SetDebugVisual() {}

    // ---- online state
    static bool ForceOfflile;         // this build never goes online
    static bool CompleteOfflineMode;  // the player chose to play offline
    static bool HasInternet();
    static bool IsAdmin();  // operators, by the remote list; nobody before a save is loaded

    // ---- language
    static QString Ln() { return GameLanguage::Name(); }  // chosen and stored at the first reading
    static void SetLn(const QString &name) { GameLanguage::Choose(name); }
    static bool IsJp() { return Ln() == "Japanese"; }
    static int LangIndex();

    // ---- clock and windows, in Japan time
    static DateTime ServerTime();
    static DateTime ThisDay();  // the game day
    static DateTime WeekStartDay();
    static DateTime GetWeekStartDay(const DateTime &day);
    static int ThisWeekId();
    static DateTime MonthStartDay();
    static DateTime YearStartDay();
    // A text with a zone is turned into the device's own time; raises FormatError for what is no date.
    static DateTime StandardParse(const QString &text);
    struct DataPlayable {  // when the game may be played; both ends belong to the span
        QString from, to;
        int enable = 0, maintenance = 0;

        bool IsEnable() const { return enable > 0; }
        bool UnderMaintenance() const { return maintenance > 0; }
        DateTime FromDate() const { return StandardParse(from); }
        DateTime ToDate() const { return StandardParse(to); }
        bool IsInSpan() const;
    };
    static bool CanOpenRanking();
    static QString RankingOpenTime();
    static bool CanPlayVersus();
    static QString VersusOpenTime();
    static void CheckCurrentNetworkFunction(const QString &key, const BoolAction &OnEnd);
    static bool IsWebClosed();
    static bool CanUseRestoreGameUserFromOlderServer();
    static QString WillEndAtRestoreGameUserFromOlderServer();

    // ---- errors; all close the loading overlay first
    // With a code: help, and a link that OK opens. Without: one button. A text never converts to Callback.
    struct Callback {
        Callback() = default;
        Callback(std::nullptr_t) {}
        template<class F>
        requires std::invocable<F> Callback(F call) : Call(std::move(call)) {}
        Action Call;
    };
    static void OpenErrorDialog(const QString &code, const QString &body, Callback OnEnd);
    static void OpenErrorDialog(const QString &body, Callback OnEnd = {});
    static void OpenErrorDialogClosingApp(const QString &code, const QString &detail, bool sendReport = false);
    static void CloseForNotPlayable(const QString &body);  // the player can't go on

    // ---- addresses of delivered content
    static QString UrlForDeployData();
    static QString UrlForServerContent(const QString &key);
    static QString UrlForServerCommonContent(const QString &key);
    static QString UrlForServerData();
    static QString UrlForServerTime();
};
