/*
 * Fills the login panel from the stored account and hands a typed account to
 * PSaveDataMgr::TakeOver. Logging in runs through a chain of checks, and the first that fails
 * shows its own message and returns, which leaves the panel open for another try.
 */
#include "ServerLoginManager.h"
#include "BrackwellInitializer.h"
#include "DeployManager.h"
#include "L.h"
#include "PP.h"
#include "PSaveDataMgr.h"
#include "Preferences.h"
#include "SceneObject.h"
#include "Tell.h"
#include "ToastManager.h"
#include "UserData.h"

void ServerLoginManager::OnClickOpenDialog()
{
    // Without a stored ID the fields keep what they hold.
    if (Preferences::Has(UserData::USER_DATA_UNIQUE_KEY)) {
        if (IPFUserID) IPFUserID->SetText(UserData::UserID());
        if (IPFUserPS) IPFUserPS->SetText(UserData::UserPS());
    }
    SceneObject::SetActive(Object(), true);
    // The flag is set at the first opening, so later ones end here.
    if (PP::Get(PREF_KEY_ALERT)) return;
    TellByKey("TEXT_BODY_ABOUT_LOGIN");  // after the panel: the back key closes what opened last
    PP::Set(PREF_KEY_ALERT);
}

void ServerLoginManager::OnClickCloseDialog() { SceneObject::SetActive(Object(), false); }

void ServerLoginManager::OnClickLogin()
{
    if (PP::Get("Banned")) return DeployManager::OpenErrorDialog("TTL-BND-001", L::S("TEXT_ERROR_BANNED"), {});
    if (BrackwellInitializer::IsBeta()) return ToastManager::AddBody("Can not use this in beta version!");
    // A field that isn't there counts as empty, so TakeOver below is reached only with both fields
    // present.
    const auto isEmpty = [](const TextField *field) { return !field || field->Text().isEmpty(); };
    if (isEmpty(IPFUserID)) return TellByKey("TEXT_ALERT_INPUT_USERID");
    if (isEmpty(IPFUserPS)) return TellByKey("TEXT_ALERT_INPUT_PASSWORD");
    OnClickCloseDialog();
    PSaveDataMgr::TakeOver(IPFUserID->Text(), IPFUserPS->Text());
}

void ServerLoginManager::OnClickAbout()
{
    // The row is optional and its absence passes silently; only a row without such a method is
    // reported.
    if (OpenURL && !QMetaObject::invokeMethod(OpenURL, "OpenURL")) qCritical("The link has no handler OpenURL");
}
