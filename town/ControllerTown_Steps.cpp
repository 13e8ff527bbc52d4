#include "AppSettingManager.h"
#include "AssetBundleManager.h"
#include "AudioManager.h"
#include "BMQ.h"
#include "BannerAdsManager.h"
#include "ConditionEnableer.h"
#include "ConfirmManager.h"
#include "ControllerTown.h"
#include "DUVManager.h"
#include "DUVRankingManager.h"
#include "DateTimeEx.h"
#include "DeployManager.h"
#include "Frame.h"
#include "L.h"
#include "LblHeaderSoulstone.h"
#include "LoadingManager.h"
#include "MasterQuery.h"
#include "N.h"
#include "PrefabDialogManager.h"
#include "RemoteConfigManager.h"
#include "ServerTimeManager.h"
#include "StoredRankingUserData.h"
#include "StoredUserData2.h"
#include "S.h"
#include "Tell.h"
#include "Template.h"
#include "TextureManager.h"
#include "ToastManager.h"
#include "UserData.h"
#include "WebHelper.h"

void ControllerTown::StepStartTown()
{
    LoadingManager::OpenLoading("", true);
    if (!UserData::IsPurchaseUser()) BannerAdsManager::ShowBanner();
    SendEventDoneFSM();
}

void ControllerTown::StepCheckMaintenance()
{
    if (!DeployManager::HasInternet()) return SendEventDoneFSM();
    const auto check = ThisFsm->WhileHere([this](bool loaded) {
        const int version = DeployManager::CurrentGameVersionNumber();
        const DateTime now = ServerTimeManager::Now();
        if (loaded && !DeployManager::IsAdmin()) {
            if (AppSettingManager::S()->IsMaintenance(now, version))
                return DeployManager::CloseForNotPlayable(L::S("TEXT_ERROR_UNDER_MAINTENANCE"));
            if (!AppSettingManager::S()->IsOpened(version, now))
                return DeployManager::CloseForNotPlayable(L::S("TEXT_ERROR_NEW_VERSION"));
        }
        SendEventDoneFSM();
    });
    // Operators may have settled something since the game was started.
    RemoteConfigManager::S()->Init([check] { DeployManager::LoadServerDataSO(check, 5); });
}

void ControllerTown::StepPrepareTownScreen()
{
    OpenSelectChara();
    AudioManager::PlayBGM("audio.town");
    UserData::AddMissionsValue("GoTown", 1);
    if (LblBestScore) LblBestScore->SetText("\n" + TextFormat::Number(UserData::FreeVal("BestScore")));
    TextureManager::UnloadAllResources();
    AutoOpenVersusHome = false;

    const ExMasterData *season = MasterQuery::CurrentSeasonEvent();
    for (const m_newsprefab *news : BMQ::CurrentActiveNewsPrefab()) AddMenuButton(news->BtnPrefab);
    if (season) AddMenuButton(season->BtnPrefab());
    SetUnion();
    for (const auto &icon : IconsSet)
        if (icon) icon->SetImage();
    SceneObject::SetActive(BtnSeasonEvent, season);
    SceneObject::SetActive(BtnCurrentLeague, BMQ::LeagueIsGoing());
    SetGiftsHint();
    if (DeployManager::HasInternet()) SendClearRate();
    SendEventDoneFSM();
}

// A button that comes with a season or a banner; the newest stands first in the menu.
void ControllerTown::AddMenuButton(const QString &prefab)
{
    if (prefab.isEmpty()) return;
    AssetBundleManager::GetAsset<QQmlComponent *>(
        prefab.section('.', 0, 0), prefab.section('.', -1), [menu = TFGrandMenu](bool loaded, QQmlComponent *button) {
            if (!loaded || !menu) return;
            const QList<QQuickItem *> before = SceneObject::Children(menu);
            QQuickItem *added = Template::Create(button, menu);
            if (!before.isEmpty()) added->stackBefore(before.first());
        });
}

void ControllerTown::SetUnion()
{
    const m_union *mine = UserData::GetCurrentUnionMaster();
    if (!mine) return;
    for (Picture *icon : {ImgIconUnion.data(), ImgIconUnionMenu.data()})
        if (icon) TextureManager::SetSpriteImage(icon, mine->Image);
}

void ControllerTown::SendClearRate()
{
    const QString entry = S::ToJson(StoredRankingUserData::GetNewInstance());
    DUVRankingManager::S()->SendRanking(
        DeployManager::Values.ClearRateScoreKey, S::DoZip(entry), N::Int(UserData::GetClearPoint()));
}

void ControllerTown::StepSeasonPanel()
{
    const ExMasterData *season = MasterQuery::CurrentSeasonEvent();
    if (!season || !UserData::CheckStrKeyYet("SeasonNews-" + season->ID)) return SendEventDoneFSM();
    ShowPage(season->MainPrefab(), [this] { SendEventDoneFSM(); });
}

static bool IsReading() { return PrefabDialogManager::IsOpen() || DialogManager::IsOpen(); }

static Routine KeepToastsFree()
{
    do {
        ToastManager::KeepFree(0.3 + Frame::I().RealStep());  // a frame may be long
        co_await NextFrame();
    } while (IsReading());
}

void ControllerTown::HoldToasts()
{
    ToastManager::TakeBack();
    StartRoutine(KeepToastsFree());
}

// Buttons on a page may lead to other pages: it is read when the dialog has gone.
void ControllerTown::ShowPage(const QString &name, const Action &OnClosed)
{
    HoldToasts();
    PrefabDialogManager::OpenCommonPrefabs(name);
    StartRoutine(AwaitPage(OnClosed));
}

Routine ControllerTown::AwaitPage(Action OnClosed)
{
    if (DeployManager::IsAutoTest()) {
        co_await RealSeconds(0.3);
        if (PrefabDialogManager *page = PrefabDialogManager::Instance()) page->CloseDialog();
    }
    co_await Until([] { return !PrefabDialogManager::IsOpen(); });
    OnClosed();
}

void ControllerTown::StepDoBackup()
{
    UserData::PutAutoBackup();
    SendEventDoneFSM();
}

void ControllerTown::StepCheckAddMission()
{
    UserData::AddMainMissions();
    UserData::CheckDayChanged();
    UserData::AddMainMissions();  // a new week has cleared the season's
    LblHeaderSoulstone::SetValues();
    ConditionEnableer::SetVisualAll();
    SendEventDoneFSM();
}

// How many adventurers the player has sent down: offers come at every so many of them.
static bool IsDue(int every, int after)
{
    const int sent = int(UserData::FreeVal("ChallengedCount"));
    return sent % every == 0 && sent > after;
}

static Routine AwaitAnswer(std::shared_ptr<bool> yes, std::function<void(bool)> OnEnd)
{
    const QPointer dialog = ConfirmManager::Instance();
    co_await Until([&] { return !dialog || !SceneObject::IsActive(dialog->GOPanel); });
    co_await NextFrame();  // the answer comes a frame after the dialog has gone
    co_await NextFrame();
    OnEnd(*yes);
}

// A step's question. A no ends the step, and so does another question that takes its place.
void ControllerTown::Offer(const QString &body, const QString &ok, const QString &cancel, const Action &OnYes)
{
    const auto yes = std::make_shared<bool>(false);
    ConfirmManager::OpenDialog(body, ok, cancel, [yes](bool answer) { *yes = answer; });
    StartRoutine(AwaitAnswer(yes, [this, OnYes](bool answer) { answer ? OnYes() : SendEventDoneFSM(); }));
}

void ControllerTown::StepRecommendPurchase()
{
    if (UserData::HasStrKey("PurchaseRecommend") || UserData::IsPurchaseUser() || !IsDue(4, 5)
        || !DeployManager::IsMobile() || !DUVManager::S()->IsReady())
        return SendEventDoneFSM();
    UserData::SetStrKey("PurchaseRecommend");
    UserData::SaveData();
    Offer(L::S("TEXT_ALERT_BUY_REMOVE_ADS"), L::S("WORD_I_DONT_KNOW"), L::S("WORD_I_KNOW"), [this] {
        Offer(L::S("TEXT_ALERT_BUY_REMOVE_ADS2"), "OK", L::S("WORD_CANCEL"), [this] {
            OnClickOpenPurchaseStone();
            SendEventDoneFSM();
        });
    });
}

void ControllerTown::StepShowNewsPrefab()
{
    const m_newsprefab *news = UserData::FreeVal("ChallengedCount") > 0 ? BMQ::NextActivatedNewsPrefab() : nullptr;
    if (!news) return SendEventDoneFSM();
    UserData::SetStrKey(news->ID);
    ShowPage(news->MainPrefab, [this] { StepShowNewsPrefab(); });
}

static void TellOffline()
{
    if (std::exchange(ControllerTown::AlertNoPlatform, true)) return;
    TellByKey(DUVManager::S()->IsLockedOut ? "TEXT_ALERT_PASSWORD_REPLACED" : "TEXT_ALERT_OFFLINE_RESTRICT");
}

void ControllerTown::StepAnyMessage()
{
    if (AppSettingManager::S()->IsClosing(DeployManager::CurrentGameVersionNumber(), ServerTimeManager::Now())) {
        const QString end =
            L::S("DC-Alt-EndingThisVersion", DateTimeEx::ToS(AppSettingManager::S()->WhenCloseVersion()));
        TellText(
            L::S("TEXT_DIALOG_COMMON_ERROR1", QString("TWN-MNT-001")) + "\n" + L::S("TEXT_DIALOG_COMMON_ERROR2", end));
    } else if (DeployManager::HasInternet()) {
        // The login that began with the scene may still be under way.
        return DUVManager::S()->CheckLogin(
            ThisFsm->WhileHere([this] { SendEventDoneFSM(); }), ThisFsm->WhileHere([this] {
                TellOffline();
                SendEventDoneFSM();
            }));
    } else {
        TellOffline();
    }
    SendEventDoneFSM();
}

void ControllerTown::StepSaveAll()
{
    UserData::SaveDataImmediately(ThisFsm->WhileHere([this](bool) {
        LoadingManager::CloseLoading();
        SendEventDoneFSM();
        DoCheckAutoTest();
    }));
}

void ControllerTown::StepRecommendOtherGames()
{
    if (UserData::HasStrKey("OtherGamesRecommend") || !IsDue(7, 30)) return SendEventDoneFSM();
    UserData::SetStrKey("OtherGamesRecommend");
    UserData::SaveData();  // this step comes after the town's save
    Offer(L::S("DC-Cfm-OtherGames"), L::S("WORD_OPEN_URL"), L::S("WORD_CLOSE"), [this] {
        WebHelper::OpenURL(L::S("URL-OtherGames"));
        SendEventDoneFSM();
    });
}

// Last: a tap meant for the overlay, a message or a question would close them unread.
void ControllerTown::TellClosedFights()
{
    if (UserData::ClosedFights.isEmpty()) return;
    HoldToasts();
    for (const QString &cost : std::exchange(UserData::ClosedFights, {})) ToastManager::AddBody(cost);
}
