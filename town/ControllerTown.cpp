/*
 * Runs the town scene: it switches its panels, opens the soulstone shop and shows received
 * rewards. Panel changes mostly pass through a black fade, and the work is done in a callback
 * while the screen is dark. Other code reaches the town through the hooks that OnWake sets in
 * PrefabDialogManager, or through static methods that look up the active town and do nothing when
 * there is none.
 */
#include "ControllerTown.h"
#include "AppSettingManager.h"
#include "DeployManager.h"
#include "ExMasterData.h"
#include "FadeManager.h"
#include "GlobalNotificationInstaller.h"
#include "L.h"
#include "LblHeaderSoulstone.h"
#include "Links.h"
#include "LoadingManager.h"
#include "NotificationManager.h"
#include "PrefabDialogManager.h"
#include "RemoteConfigManager.h"
#include "SelectCharaListManager.h"
#include "ServerTimeManager.h"
#include "Tell.h"
#include "ToastManager.h"
#include "UserData.h"
#include "WebHelper.h"
#include "WhileAlive.h"

void ControllerTown::OnWake()
{
    // The hooks hold no pointer to this town; Visit looks for the active one at each call.
    PrefabDialogManager::OpenMissions = [] { Visit(&ControllerTown::OnClickOpenMissionDaily); };
    PrefabDialogManager::OpenSeasonEvent = [] { Visit(&ControllerTown::OnClickSeasonEvent); };
}

void ControllerTown::OnDestroy() { PrefabDialogManager::OpenMissions = PrefabDialogManager::OpenSeasonEvent = {}; }

bool ControllerTown::Visit(Handler handler)
{
    ControllerTown *town = SceneObject::FindActive<ControllerTown>();
    if (town) (town->*handler)();
    return town;
}

void ControllerTown::OnPaused(bool paused)
{
    if (paused) GlobalNotificationInstaller::GlobalNotification().SendCommonNotifications();
    else NotificationManager::ResetNotification();
}

// ---- panels

void ControllerTown::FadeTo(PANEL panel, const Action &atBlack, SCREEN screen)
{
    // The callback runs after this method has returned, so it copies its arguments, and WhileAlive
    // guards it against a town that is gone by then.
    FadeManager::BlackFadeInOut(WhileAlive(this, [=, this] {
        Rotater->OpenPanel(panel, screen);
        if (atBlack) atBlack();
    }));
}

void ControllerTown::OpenSelectChara()
{
    Rotater->OpenPanel(HOME);
    CharaList->SetListForSelect();
    SetVisibleAds();
}

void ControllerTown::OpenMenu()
{
    FadeManager::BlackFadeInOut(WhileAlive(this, [this] { OpenSelectChara(); }));
}

void ControllerTown::OnClickOpenMenu()
{
    // The reset comes before the header is refreshed, so that the header shows the values after
    // it.
    UserData::ResetTempPayingSoulstone();
    LblHeaderSoulstone::SetValues();
    OpenMenu();
}

void ControllerTown::CloseAnyMenu()
{
    UserData::SaveData();
    OnClickOpenMenu();
}

// ---- the soulstone shop

// Payments are closed for a while: why, and where to read more.
static void TellPaymentMaintenance()
{
    const QString language = DeployManager::IsJp() ? "" : ".En";
    // Outside Japan the key gets a suffix, as in URL.Payment.Mainte.En; a setting that doesn't
    // exist gives an empty text.
    const auto setting = [&](const char *key) { return RemoteConfigManager::S()->GetString(key + language, ""); };
    const QString url = setting("URL.Payment.Mainte");
    AskFirst(
        Links::Below(setting("Reason.Payment.Mainte"), url), L::S("WORD_OPEN_URL"), [url] { WebHelper::OpenURL(url); });
}

void ControllerTown::OnClickOpenPurchaseStone()
{
    const auto refuse = [](const char *text) {
        LoadingManager::CloseLoading();
        ToastManager::AddBody(L::S(text));
    };
    // Each check that refuses also closes the loading display, so nobody is left waiting behind
    // it. Only when all have passed is it opened, ahead of the fade to the shop.
    if (!DeployManager::HasInternet()) return refuse("TEXT_ALERT_OFFLINE_PURCHASE");
    if (DeployManager::Values.IsNotPaymentVersion(
            DeployManager::CurrentGameDetailVersion(), DeployManager::PlatformShortName()))
        return refuse("TEXT_ALERT_CANT_PURCHASE_SS");
    if (AppSettingManager::S()->IsPaymentMaintenance(ServerTimeManager::Now())) {
        LoadingManager::CloseLoading();
        return TellPaymentMaintenance();
    }
    LoadingManager::OpenLoading("");
    FadeTo(SOULSTONES);
}

// ---- what was received

void ControllerTown::OnOpenReceiveItem(const ExMasterData *reward, bool UseAnimation, const Action &OnEnd, int n)
{
    // The number is already worked into the body, so 1 is passed on; passing n would append it a
    // second time.
    OnOpenReceiveItem(reward->NewRewardBody(n), reward->NewRewardIconImage(), UseAnimation, OnEnd, 1);
}

void ControllerTown::OnOpenReceiveItem(
    const QString &body, const QString &image, bool UseAnimation, const Action &OnEnd, int n)
{
    const ControllerTown *town = SceneObject::FindActive<ControllerTown>();
    // Without a town or its dialog nothing is shown, and OnEnd isn't called either.
    if (!town || !town->ReceiveDlg) return;
    SceneObject::SetActive(town->ReceiveDlg->Object(), true);
    town->ReceiveDlg->SetVisual(n >= 2 ? body + " x" + QString::number(n) : body, image, UseAnimation, OnEnd);
}
