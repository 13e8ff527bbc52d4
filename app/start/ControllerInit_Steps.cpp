/*
 * Does the work of the steps; the state machine decides their order, not their place here. Work
 * that ends at once goes through Pass, while a step that waits sends DONE from its callbacks, so
 * each of its paths needs one answer. A failed login or cache clearing still answers DONE, and the
 * start goes on; here only the remote settings and an invalid date send FAILED. The watchdog set
 * in DoSetDeviceUniqueID runs until DoLoadTitle.
 */
#include "AssetBundleManager.h"
#include "ConfirmManager.h"
#include "ContentStore.h"
#include "ControllerInit.h"
#include "DUVManager.h"
#include "DebugHelper.h"
#include "DeployManager.h"
#include "EmergeData.h"
#include "GameLanguage.h"
#include "L.h"
#include "LoadingManager.h"
#include "Machine.h"
#include "Masters.h"
#include "PP.h"
#include "PlatformLoginManager.h"
#include "Preferences.h"
#include "QualityHelper.h"
#include "RemoteConfigHelper.h"
#include "RemoteConfigManager.h"
#include "S.h"
#include "Scenes.h"
#include "ServerTimeManager.h"
#include "ToastManager.h"
#include "UDL.h"
#include "WebHelper.h"
#include "WhileAlive.h"

// One limit for the whole stretch that the watchdog covers, not for each step.
static constexpr double TimeLimit = 30;

void ControllerInit::StartRemoteConfig()
{
    SetCrash("Server Setting");
    // Not through Pass, which would answer DONE after an exception. The return below matters as
    // well: without it both answers would be sent.
    try {
        RemoteConfigHelper::FetchConfig();
    } catch (const std::exception &failure) {
        DebugHelper::W(failure.what());
        return DoFailed();
    }
    DoDONE();
}

void ControllerInit::DoClearCache()
{
    SetCrash("Check Cache");
    if (!AssetBundleManager::NeedClearCache()) return DoDONE();
    AssetBundleManager::ClearCache(
        [this] {
            // Remembered until DoLoadTitle, which tells the player.
            CacheCleared = true;
            DoDONE();
        },
        [this] {
            ToastManager::AddBody("Clear cache failed!");
            DoDONE();
        });
}

void ControllerInit::DoSetDeviceUniqueID()
{
    SetCrash("Prepare Timeout");
    // A watchdog still running from an earlier attempt must go first. Once its handle is
    // overwritten it could not be cancelled, and it would end the new attempt too early.
    StopWatchdog();
    OnErrorProc = Frame::I().Delay(TimeLimit, WhileAlive(this, [this] { OnNotEndInit(); }));
    Pass("DeviceID", [] {
        // Written only when absent: DoLoadTitle reports this name, and a new one would make the
        // same device look like another.
        if (!Preferences::Has(PREFS_DEVICE)) Preferences::Set(PREFS_DEVICE, S::R(16));
    });
}

void ControllerInit::StartPrepareContents()
{
    // The callback is empty, so DONE follows as soon as Prepare returns, whatever becomes of the
    // assets.
    Pass("Asset data", [] { AssetBundleManager::Prepare(AssetBundleManager::KEY_ALL_PREPARE, {}); });
}

// Once switched on by hand the log goes on, also for players.
void ControllerInit::DoSetLogMode()
{
    Pass("Log Mode",
        [this] { DebugHelper::CanUse = OutputTest || DeployManager::IsAdmin() || DeployManager::IsDebugMode(); });
}

void ControllerInit::DoSetResolution()
{
    Pass("Resolution", [] { QualityHelper::ApplyChangingQuality(); });
}

void ControllerInit::DoSetDefaultVar()
{
    Pass("Game Settings", [this] {
        // Without an asset the defaults already in DeployManager are applied.
        if (!DefaultValues.isEmpty())
            DeployManager::DefaultValues = Json::Read<DeployVariables>(ContentStore::Bytes(DefaultValues));
        DeployManager::SetValues(DeployManager::DefaultValues);
    });
}

// Nothing may read the language before: the first question settles it.
void ControllerInit::SetDefaultLang()
{
    Pass("Language file3", [this] {
        const QString device = Machine::I().Language();
        // A device set to French, with no language chosen yet, gets the selector; a Japanese or
        // English one doesn't.
        if (!GameLanguage::IsChosen() && device != "Japanese" && device != "English") UseLangSelector = true;
        if (Language) Language->SetEnabled(true);
    });
}

void ControllerInit::LoginPlatform()
{
    // WhileHere ties the answer to the current state, so one that comes after a timeout can't push
    // a later state onward.
    PlatformLoginManager::LoginPlatform(ThisFSM->WhileHere([this](bool success) { _ProcessAuthentication(success); }));
}

void ControllerInit::InitGSS()
{
    SetCrash("Game Server");
    // Offline there is nothing to wait for, and a login that fails is only logged: the title can
    // be reached without the server.
    if (!DeployManager::HasInternet()) return DoDONE();
    DUVManager::S()->CheckLogin(ThisFSM->WhileHere([this] {
        DebugHelper::L("[Init Step] InitGSS login ok!");
        DoDONE();
    }),
        ThisFSM->WhileHere([this] {
            DebugHelper::W("[Init Step] InitGSS login failed!");
            DoDONE();
        }));
}

void ControllerInit::LoadClock()
{
    SetCrash("Server Clock");
    if (!DeployManager::HasInternet()) {
        // Offline the device's own time has to serve, and the check for an invalid time is passed
        // over.
        ServerTimeManager::UseDeviceClock();
        return DoDONE();
    }
    ServerTimeManager::Init(ThisFSM->WhileHere([this] {
        if (ServerTimeManager::IsInvalidTime()) {
            // The label must change before FAILED is sent, because LaunchFailed compares it to
            // choose the text about the clock.
            SetCrash(WRONG_CLOCK);
            return DoFailed();
        }
        ServerTimeManager::Init2(ThisFSM->WhileHere([this] { DoDONE(); }));
    }));
}

static bool IsInvitationDue()
{
    return !DeployManager::IsJp() && !PP::Get(ControllerInit::PLAYER_PREFS_LANG_TRANS_VOLUNTEER);
}

void ControllerInit::InviteTranslatorsOnce()
{
    if (!IsInvitationDue()) return;
    // Noted before the dialog opens, so the invitation doesn't return even if the game is closed
    // without an answer.
    PP::Set(PLAYER_PREFS_LANG_TRANS_VOLUNTEER);
    const QString asLink =
        L::CL(L::S("WORD_OPEN_URL"), "0FF");  // not the bright button that a newcomer takes for "go on"
    ConfirmManager::OpenDialog(L::S("TEXT_ALERT_FOR_TRANSLATE_VOLUNTEER"), asLink, L::S("WORD_CLOSE"), [](bool opens) {
        if (opens) WebHelper::OpenURL(L::S("URL_FOR_TRANSLATE_VOLUNTEER"));
    });
}

// The notice, or a question instead, stays open while the start goes on.
void ControllerInit::CheckEmerge()
{
    Pass("Emergency", [this] {
        const BWRemoteConfigService &settings = *RemoteConfigManager::S();
        // Both bounds fall back to the same date, so settings without a notice give a span of no
        // length.
        const QString never = DateTime().ToText("u");
        EmergeData &notice = EmergeData::I();
        notice.EnableFrom = settings.GetString("Emerge.From", never);
        notice.EnableTo = settings.GetString("Emerge.To", never);
        if (notice.IsEnable()) {
            // This counts as a step of its own, so a start with a notice or an invitation counts
            // one more than a start without.
            SetCrash("Emergency opened");
            notice.BodyJp = settings.GetString("Emerge.Body", "");
            notice.BodyEn = settings.GetString("Emerge.Body.En", "");
            notice.URLJp = settings.GetString("Emerge.URL", "");
            notice.URLEn = settings.GetString("Emerge.URL.En", "");
            notice.OpenDialog();
        } else if (!UseLangSelector && IsInvitationDue()) {  // with a language to choose, the title invites
            SetCrash("Translation volunteer");
            InviteTranslatorsOnce();
        }
    });
}

void ControllerInit::SetBadWords()
{
    Pass("BadWords", [this] {
        const QString words = BadWordsTxt.isEmpty() ? "" : ContentStore::Text(BadWordsTxt);
        // An empty or missing list leaves the words in S as they are.
        if (!words.isEmpty()) S::SetBadWords(words);
    });
}

void ControllerInit::StartPreparingMasters()
{
    // The start doesn't wait for the masters' callback, and without an instance it simply goes on.
    if (Masters *masters = Masters::Instance()) masters->Init({});
    DoDONE();
}

void ControllerInit::DoLoadTitle()
{
    SetCrash("Load Title");
    if (auto *loader = UDL::Instance()) loader->StartLoadFirst();
    Scenes::I().Load("title", {}, LoadingManager::ProgressNotifier());
    if (CacheCleared) ToastManager::AddBody(L::S("TEXT_ALERT_AFTER_CLEAR_CACHE"));
    // The title has been asked for by now, so the time limit no longer applies; left running, it
    // could report a failure over the title.
    StopWatchdog();
    // Names and values alternate in this list, so an entry must be added or removed as a pair.
    DUVManager::S()->SendSimpleLog(
        {}, {"Action", "Start", "Platform", PlatformLoginManager::LoginID(), "PLegacy",
                PlatformLoginManager::LegacyID(), "Device", Preferences::Text(PREFS_DEVICE)});
}
