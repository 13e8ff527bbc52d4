/*
 * Carries out the loading steps between the start button and the town. A step shows its caption,
 * does its work and reports to ThisFsm: DONE leads on, while LoadError sends FAILED and tells the
 * player why. Flags such as FinishLoadMaster let a later attempt pass over work already done.
 * Steps that the game can do without, such as the news, report DONE even when they fail. The
 * timeout begun by the start button runs across the steps, pauses for the agreement and is stopped
 * before the town is loaded.
 */
#include "Analytics.h"
#include "AppSettingManager.h"
#include "AssetBundleManager.h"
#include "AsyncManager.h"
#include "BanCheckService.h"
#include "ConfirmManager.h"
#include "ControllerTitle.h"
#include "DUVManager.h"
#include "DebugHelper.h"
#include "DeployManager.h"
#include "FadeManager.h"
#include "L.h"
#include "LangManager.h"
#include "Links.h"
#include "LoadUserManager3.h"
#include "LoadingManager.h"
#include "Masters.h"
#include "NewsHeadlineManager.h"
#include "NotificationManager.h"
#include "PP.h"
#include "Preferences.h"
#include "RemoteConfigManager.h"
#include "Scenes.h"
#include "ServerTimeManager.h"
#include "Syndicate2Service.h"
#include "UDL.h"
#include "UntouchableManager.h"
#include "UserData.h"

static void Show(const char *caption) { LoadingManager::OpenLoading(caption, true); }

// Tries counts the repeats, not the first question: with 5 tries and 1 second it asks six times
// and gives up after about five seconds. Both callbacks are copied into the delayed action, so
// they may be temporaries of the caller. Code and body are kept as bare pointers and must outlive
// the wait, as literals do.
void ControllerTitle::WaitFor(const std::function<bool()> &isReady, int tries, double seconds, const Action &onReady,
    const char *code, const char *body)
{
    // Asked before the tries are looked at, so the last question, with 0 tries left, can still
    // succeed.
    if (isReady()) return onReady();
    if (tries <= 0) return LoadError(code, L::S(body));
    AsyncManager::AddDelayedAction(
        seconds, ThisFsm->WhileHere([=, this] { WaitFor(isReady, tries - 1, seconds, onReady, code, body); }));
}

// ---- may this version be played?

void ControllerTitle::LoadServerData()
{
    Show("Loading Server Data");
    if (FinishLoadServerData) return SendEventDoneFSM();
    try {
        DeployManager::LoadServerDataSO(ThisFsm->WhileHere([this](bool loaded) {
            // A false result doesn't stop the start. It leaves the flag down, so the next attempt
            // asks again.
            FinishLoadServerData = loaded;
            SendEventDoneFSM();
        }),
            5);
    } catch (const std::exception &failure) {
        DebugHelper::W(failure.what());
        // Sent without a dialog, so in the Error state OnUpdate confirms it by itself.
        SendEventFailedFSM();
    }
}

void ControllerTitle::CheckEULA()
{
    Show("Agreement...");
    if (PP::Get("Agree.EULA")) return SendEventDoneFSM();
    StopTimeout();  // reading takes as long as it takes
    ConfirmManager::OpenDialog(
        L::S("DC-Cfm-EULA"), L::S("WD-Agree"), L::S("WORD_OPEN_URL"), ThisFsm->WhileHere([this](bool agrees) {
            // The second button opens the agreement's page and then asks again, so the only way
            // past this question is to agree.
            if (!agrees) {
                LoadingManager::CloseLoading();
                Links::Open(L::S("URL_EULA"), ThisFsm->WhileHere([this] { CheckEULA(); }));
                return;
            }
            PP::Set("Agree.EULA");
            LoadingManager::OpenLoading("Starting");
            // The player gets the full time again, however much of it had passed before the
            // question.
            StartTimeout();
            SendEventDoneFSM();
        }));
}

// The start-up has asked for the time.
void ControllerTitle::LoadServerTime()
{
    Show("Set Admin list");
    Show("Loading Server Clock");
    FinishLoadServerTime = true;
    SendEventDoneFSM();
}

// The order decides which code is told: a closed version under maintenance yields TTL-MNT-001, not
// 002. Administrators pass before either is looked at.
static QString Refusal()  // its code; empty for those who may play
{
    const AppSettingService &settings = *AppSettingManager::Service();
    const DateTime now = ServerTimeManager::Now();
    const int version = DeployManager::CurrentGameVersionNumber();
    if (DeployManager::IsAdmin()) return "";
    if (!settings.IsOpened(version, now)) return "TTL-MNT-001";
    return settings.IsMaintenance(now, version) ? "TTL-MNT-002" : "";
}

// The settings are as old as the start of the program: operators may have opened the game since.
void ControllerTitle::CheckServerMaintenance()
{
    // Asks Refusal again instead of taking an earlier answer, because the settings may have been
    // fetched anew in between.
    const auto judge = [this] {
        DeployManager::FinishVersionDate = AppSettingManager::Service()->WhenCloseVersion();
        const QString code = Refusal();
        if (code.isEmpty()) return SendEventDoneFSM();
        LoadError(code, L::S(code == "TTL-MNT-001" ? "TEXT_ERROR_NEW_VERSION" : "TEXT_ERROR_UNDER_MAINTENANCE"));
    };
    // Only a refusal costs another fetch; whoever may play is let through with the settings at
    // hand.
    Refusal().isEmpty() ? judge() : RemoteConfigManager::S()->Init(ThisFsm->WhileHere(judge));
}

void ControllerTitle::LoadCheckPlayable()
{
    Show("Check Playable");
    // This is what later allows an offline start: OnClickGameStart compares the stored number with
    // the same constant.
    Preferences::Set(PLAYER_PREFS_LAST_ONLINE_VERSION, PLAYER_PREFS_LAST_ONLINE_VERSION_RECENT_VALUE);
    SendEventDoneFSM();
}

// ---- content

void ControllerTitle::LoadAssetBundles()
{
    Show("Loading Assets");
    if (FinishLoadAssetBundles) return SendEventDoneFSM();
    DeployManager::HasInternet() ? LoadAssetsOnline() : LoadAssetsOffline();
}

static void ClearCache() { AssetBundleManager::ClearCache({}, {}); }

void ControllerTitle::LoadAssetsOnline()
{
    const auto fail = [this](const char *code) { LoadError(code, L::S("TEXT_ERROR_GET_ASSET_DATA")); };
    // Has its own try because it is called from the callback of Init2, which may run after the
    // outer try has been left. The result of the download is ignored; only a throw is an error.
    const auto download = [=, this] {
        try {
            AssetBundleManager::Prepare("First", ThisFsm->WhileHere([this](bool) { SendEventDoneFSM(); }));
        } catch (const std::exception &) {
            fail("TTL-AST-022");
        }
    };
    try {
        AssetBundleManager *content = AssetBundleManager::Instance();
        if (!content) return fail("TTL-AST-021");
        content->Init2(ThisFsm->WhileHere([=, this](bool started) {
            if (!started) {
                // Emptied before the error is told, so the next attempt doesn't build on the
                // content that failed to start.
                ClearCache();
                return fail("TTL-AST-001");
            }
            FinishLoadAssetBundles = true;
            download();
        }));
    } catch (const std::exception &) {
        fail("TTL-AST-021");
    }
}

void ControllerTitle::LoadAssetsOffline()
{
    const auto fail = [this](const char *code) { LoadError(code, L::S("TEXT_ERROR_NO_ASSET_DATA_OFFLINE")); };
    try {
        // Offline the whole content has to be there, so a false result is an error, unlike that of
        // the "First" download online.
        AssetBundleManager::Prepare(AssetBundleManager::KEY_ALL_PREPARE, ThisFsm->WhileHere([=, this](bool prepared) {
            if (!prepared) {
                ClearCache();
                return fail("TTL-AST-002");
            }
            FinishLoadAssetBundles = true;
            SendEventDoneFSM();
        }));
    } catch (const std::exception &) {
        fail("TTL-AST-011");
    }
}

void ControllerTitle::LoadMaster()
{
    Show("Loading Master Data");
    // Masters without an instance count as not ready yet, so the wait also covers their creation.
    const auto isReady = [this] {
        const Masters *masters = Masters::Instance();
        return FinishLoadMaster || (masters && masters->MasterPrepared);
    };
    WaitFor(
        isReady, 5, 1,
        [this] {
            FinishLoadMaster = true;
            SendEventDoneFSM();
        },
        "TTL-MST-011", "TEXT_ERROR_GET_MASTER_DATA");
}

void ControllerTitle::LoadLang()
{
    Show("Loading Language Data");
    const auto isReady = [this] { return FinishLoadLang || LangManager::IsReady(); };
    WaitFor(
        isReady, 5, 1,
        [this] {
            FinishLoadLang = true;
            SendEventDoneFSM();
        },
        "TTL-LNG-011", "TEXT_ERROR_GET_MASTER_DATA");
}

// Steps of other editions; their captions show that something goes on.
void ControllerTitle::ConnectPlatform()
{
    Show("Connecting platform");
    SendEventDoneFSM();
}
void ControllerTitle::LoadGift()
{
    Show("Loading Gifts");
    SendEventDoneFSM();
}
void ControllerTitle::LoadDiscountInfo()
{
    Show("Check Store Info");
    SendEventDoneFSM();
}

// ---- the player

void ControllerTitle::LoadUserData()
{
    Show("Loading User Data");
    // The preparation may run from a delayed action, where a throw would no longer pass through
    // LoadUserData. The guard therefore goes with the call and turns it into TTL-USR-011.
    const auto guarded = [this](const auto &call) {
        try {
            return call();
        } catch (const std::exception &failure) {
            DebugHelper::W(failure.what());
            LoadError("TTL-USR-011", L::S("TEXT_ERROR_GET_USER_DATA"));
        }
    };
    const auto prepare = [=, this] {
        guarded([this] {
            // Once for each copy that was loaded, however often the start is tried: a fight that was closed costs.
            static std::weak_ptr<StoredUserData2> prepared;
            // The weak pointer doesn't keep an old copy alive, and once that copy is gone it can't
            // match a new one. The test for a null profile is needed because an expired pointer
            // also locks to null and would look like a match.
            if (const auto &profile = UserData::ThisData(); !profile || prepared.lock() != profile) {
                UserData::AfterLoadOrInit();
                prepared = profile;
            }
            // Reached only if AfterLoadOrInit didn't throw, so data that is half prepared isn't
            // marked as ready for saving.
            UserData::PreparedForSave = true;
            FinishLoadUser = true;
            SendEventDoneFSM();
        });
    };
    // Thirty repeats half a second apart: 31 questions in about 15 seconds before TTL-USR-002.
    WaitFor([this] { return FinishLoadUser || UDL::IsLoadFinished(); }, 30, 0.5, prepare, "TTL-USR-002",
        "TEXT_ERROR_GET_USER_DATA");
}

void ControllerTitle::UploadConnectionInfo()
{
    Show("Upload connection info");
    // The result is ignored: a failed upload doesn't keep the player from the game.
    LoadUserManager3::StartUploadConnectionInfo(
        UserData::FreeVal("PlaySec"), ThisFsm->WhileHere([this](bool) { SendEventDoneFSM(); }));
}

void ControllerTitle::LoadTempPurchase()
{
    Show("Loading Purchase History");
    if (FinishLoadPurchase) return SendEventDoneFSM();
    // Offline, or while the service isn't ready, the step is passed over. Once an error has been
    // told, the service is asked even if it isn't ready.
    if (!DeployManager::HasInternet() || !(DUVManager::S()->IsReady() || IsPurchaseErrorTold)) {
        FinishLoadPurchase = true;
        return SendEventDoneFSM();
    }
    try {
        UserData::GetAndSetCurrentCurrencyAmount(ThisFsm->WhileHere([this](bool read) {
            // Logged out: who can't tell this can't tell who is banned either, and the next question logs in anew.
            if (!read) DUVManager::S()->SetCredit(UserData::UserID(), UserData::UserPS());
            // The first failure finds false, raises the flag and stops with TTL-PCS-002. A second
            // one finds true and goes on as if the amounts had been read.
            if (read || std::exchange(IsPurchaseErrorTold, true)) return SendEventDoneFSM();
            LoadingManager::CloseLoading();
            LoadError("TTL-PCS-002", L::S("TEXT_ERROR_GET_PURCHASE_DATA"));
        }));
    } catch (const std::exception &failure) {
        DebugHelper::W(L::F("Failed to Get Currency 1.\n{0}", failure.what()));
        SendEventDoneFSM();
    }
}

void ControllerTitle::SaveCurrentBeforeStart()
{
    Show("Saving data");
    try {
        UserData::SaveDataImmediately(ThisFsm->WhileHere([this](bool) {
            // Raised here rather than after the reading, so an attempt that breaks off in between
            // reads the amounts again. A throw leaves it down as well.
            FinishLoadPurchase = true;
            SendEventDoneFSM();
        }));
    } catch (const std::exception &failure) {
        DebugHelper::W(L::F("Failed to Save.\n{0}", failure.what()));
        SendEventDoneFSM();
    }
}

// ---- the rest

void ControllerTitle::LoadNewsList()
{
    Show("Loading News");
    NewsHeadlineManager *news = NewsHeadlineManager::Instance();
    if (FinishLoadNews || !news || !DeployManager::HasInternet()) return SendEventDoneFSM();
    try {
        news->LoadNews(DeployManager::GetNewsRSSKey(), ThisFsm->WhileHere([this](bool) {
            // Raised whatever the result, so the news is asked for once and a later attempt passes
            // over it. A throw leaves the flag down.
            FinishLoadNews = true;
            SendEventDoneFSM();
        }));
    } catch (const std::exception &failure) {
        DebugHelper::W(failure.what());
        SendEventDoneFSM();
    }
}

void ControllerTitle::PrepareAds()
{
    Show("Preparing Ads");
    // The exchange raises the flag and tells whether it was up before, so repeated attempts on
    // this title don't set up the notifications or send the event twice.
    if (!std::exchange(FinishLoadAds, true)) {
        NotificationManager::InitNotification();
        NotificationManager::ResetNotification();
        Analytics::CustomEvent("Init");
    }
    SendEventDoneFSM();
}

void ControllerTitle::CheckBanned()
{
    Show("Check Server Status");
    // The service ends in one of two ways: the first callback goes on, the second brings the code
    // that the error dialog shows.
    BanCheckService::I().DoCheck(ThisFsm->WhileHere([this] { SendEventDoneFSM(); }),
        ThisFsm->WhileHere([this](const QString &code) { LoadError(code, L::S("TEXT_ERROR_BANNED")); }));
}

void ControllerTitle::LoadSyndicate()
{
    Show("Load Syndicate");
    // No failure is handled here; if no answer comes, the timeout of the start button ends the
    // wait.
    Syndicate2Service::I().GetCurrentSyndicate(ThisFsm->WhileHere([this] { SendEventDoneFSM(); }));
}

void ControllerTitle::FinishAllLoading()
{
    Show("Almost done!");
    const bool debug = DeployManager::IsDebugMode(), operates = DeployManager::IsAdmin();
    // For other players the log is destroyed here, while Prepare merely hid it so that
    // DoEnableTitleDebug could still bring it up.
    if (debug || operates) ShowReporter();
    else SceneObject::Destroy(DeployManager::GOReporter);
    if (!debug && operates) DebugHelper::CanUse = true;
    if (TxtForceLoad.isEmpty()) UserData::PutAutoBackup();
    // Stopped before the fade, or it could still report an error while the town is loading.
    StopTimeout();
    // Captures nothing, because the title is replaced by the town. Touch is enabled only once the
    // town is loaded.
    FadeManager::BlackFadeInOut([] {
        Scenes::I().Load(
            "town", [] { UntouchableManager::EnableTouch(); }, LoadingManager::ProgressNotifier());
    });
}
