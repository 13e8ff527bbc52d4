/*
 * Runs the save-data screen: it waits for the loader, fills the windows for the server's, the
 * platform's and the local copy, and leads through uploads, backup codes, restoring and deletion.
 * Most actions ask first, open the loading overlay, call the service and end in Reopen, which
 * closes the overlay and fills the windows anew, or in an error dialog. Whether the title screen
 * is showing decides which buttons appear. Taking over another account, resetting and deleting the
 * account close the game after the last OK.
 */
#include "PSaveDataMgr.h"
#include "ConfirmManager.h"
#include "DateHelper.h"
#include "DeployManager.h"
#include "DialogManager.h"
#include "ExDD2.h"
#include "FadeManager.h"
#include "Frame.h"
#include "InputTextConfirmManager.h"
#include "LoadingManager.h"
#include "Machine.h"
#include "Preferences.h"
#include "RowExDD2.h"
#include "S.h"
#include "SavedTime.h"
#include "ServerTimeManager.h"
#include "ServiceKeys.h"
#include "StoredUserData2.h"
#include "Tell.h"
#include "ToastManager.h"
#include "UDL.h"
#include "UserData.h"
#include "WebHelper.h"

static constexpr auto FirstVisit = "TT-SaveDataMgr";
static constexpr double LongestWait = 10;

using Action = std::function<void()>;

// ---- questions and answers

static void Ask(const QString &action, const Action &OnYes)
{
    // The action is part of a text key: "UploadGS" looks up "WD-SaveDataMgrAction-UploadGS", so a
    // new action needs a text of that name.
    AskFirst(L::S("DC-Cfm-DoSaveDataMgrAction", L::S("WD-SaveDataMgrAction-" + action)), OnYes);
}

static void AwaitOK(const char *key, const Action &OnEnd = {})
{
    DialogManager::OpenDialog(L::S(key), L::S("WORD_OK"), OnEnd);
}

// The code gets a prefix: "GSS-102" is shown as "SDM-GSS-102".
static void ShowError(const QString &code)
{
    DeployManager::OpenErrorDialog("SDM-" + code, "", nullptr);  // closes the overlay
}

// For callbacks without arguments; where the service passes a code itself, ShowError is handed
// over directly. Only the pointer is captured, so the code must be a literal or live as long as
// the action.
static Action Error(const char *code)
{
    return [code] { ShowError(code); };
}

static void OfferHelp(const QString &body)
{
    ConfirmManager::OpenDialog(body, L::S("WORD_OPEN_URL"), L::S("WORD_CLOSE"), [](bool opens) {
        if (opens) WebHelper::OpenURL(L::S("URL-TroubleSaveData"));
    });
}

void PSaveDataMgr::CloseGameAfterUseBK()
{
    FadeManager::OpenFade(1, Qt::black, [] { Machine::I().Quit(0); });
}

// ---- opening

void PSaveDataMgr::SetVisual() { StartRoutine(Open(true)); }

// Static, since the service's callbacks may come when the screen is gone; then nothing is opened.
void PSaveDataMgr::Reopen()
{
    if (PSaveDataMgr *screen = Instance()) screen->StartRoutine(screen->Open(false));
}

void PSaveDataMgr::OnClickClose() { SceneObject::SetActive(GMOPanel, false); }
void PSaveDataMgr::OnClickHelp() { OfferHelp(L::S("NM-URL-TroubleSaveData") + '\n' + L::S("URL-TroubleSaveData")); }

Routine PSaveDataMgr::Open(bool offersHelp)
{
    LoadingManager::OpenLoading("Loading...");
    // The loader's own limit of 6 s should end the wait sooner. After 10 s the screen opens
    // anyway, with the copies that have come by then.
    const double deadline = Frame::I().RealTime() + LongestWait;
    while (!UDL::IsLoadFinished() && Frame::I().RealTime() < deadline) co_await DateHelper::GetWaitForSec(0.1f);
    LoadingManager::CloseLoading();

    SceneObject::SetActive(GMOPanel, true);
    if (LblUserID) LblUserID->SetText("ID:\n" + UserData::UserID());
    SetDataGS();
    SetDataPL();
    SetDataLocal();
    if (!offersHelp || Preferences::Has(FirstVisit)) co_return;
    // Set before the offer, so it counts as made whatever the player answers.
    Preferences::Set(FirstVisit, 1);
    OfferHelp(L::S("DC-Cfm-TroubleSaveData"));
}

// ---- the three windows

QString PSaveDataMgr::GetDataByData(const StoredUserData2 &copy)
{
    // A time that can't be parsed leaves the date empty; the copy is still listed.
    const auto saved = ServerTimeManager::TryParse(copy.LastSavedAt);
    return saved ? SavedTimeText(*saved) : "";
}

static QString Describe(const QString &name, const SaveCopy &copy, const QString &date)
{
    const double seconds = double(copy.Head().ThisPlaySec());
    return L::S("LB-Save-Copy", name, date, seconds <= 0 ? QString("0:00:00") : DateHelper::SecToTimeFormat(seconds));
}

static void SetWindow(PSaveDataMgrInfoWindow *window, const QString &name, const SaveCopy &copy)
{
    if (!window) return;
    // Head() dereferences its record, so an empty copy must take the other branch.
    window->SetVisual(copy ? Describe(name, copy, PSaveDataMgr::GetDataByData(copy.Head()))
                           : name + '\n' + L::CL(L::S("LB-Save-None"), "999"));
}

void PSaveDataMgr::SetDataGS()
{
    SceneObject::SetActive(BtnUploadGS, !IsTitleScreen());
    // Stays hidden on every screen; a copy is taken through the list in OnClickDownloadTotal.
    SceneObject::SetActive(BtnDownloadGS, false);
    SetWindow(InfoGS, L::S("LB-Save-Server"), Service().GetGSData());
}

void PSaveDataMgr::SetDataPL()
{
    SceneObject::SetActive(BtnUploadPL, !IsTitleScreen());
    SceneObject::SetActive(BtnDownloadPL, false);
    SetWindow(InfoPL, L::S("WD-Current-CloudSave-Platform-" + DeployManager::PlatformName()), Service().GetPLData());
}

void PSaveDataMgr::SetDataLocal()
{
    SceneObject::SetActive(BtnPublishBKCode, !IsTitleScreen());
    // The opposite condition to the publish button: what replaces or ends a save is offered on the
    // title screen, what sends the running one away is offered elsewhere.
    for (const auto &button : {BtnUseBKCode, BtnResetData, BtnDeleteAccount, BtnDownloadTotal})
        SceneObject::SetActive(button, IsTitleScreen());
    if (!InfoLocal) return;
    const SaveCopy &copy = Service().GetLocalUserData();
    // The date comes from ThisLastSaved here, while the other two windows parse LastSavedAt.
    InfoLocal->SetVisual(copy ? Describe(L::S("LB-Save-Local"), copy, SavedTimeText(copy.Head().ThisLastSaved()))
                              : L::CL(L::S("LB-Save-NoneHere"), "999"));
}

// ---- uploads

void PSaveDataMgr::AfterUpload()
{
    // Starts a pass that chooses no new live profile. It goes before Reopen, whose Open waits for
    // the loader to finish and then shows the copies just uploaded.
    if (auto *loader = UDL::Instance()) loader->ReloadAllSaves();
    Reopen();
    AwaitOK("DC-Alt-AfterUpload");
}

void PSaveDataMgr::OnClickUploadGS()
{
    Ask("UploadGS", [] {
        LoadingManager::OpenLoading("");
        Service().DoUploadGS(AfterUpload, Error("GSS-102"));
    });
}

void PSaveDataMgr::OnClickUploadPL()
{
    Ask("UploadPL", [] {
        LoadingManager::OpenLoading("");
        // The upload starts from the callback and so comes after the local save has ended.
        UserData::SaveDataImmediately([](bool) { Service().DoUploadPL(AfterUpload, Error("PLT-102")); });
    });
}

// ---- the backup code

// The text dialog keeps its text for the next question, which may be one that others read the answer of.
static void ForgetCode()
{
    if (const auto *dialog = InputTextConfirmManager::Instance()) dialog->IPFBody->SetText("");
}

// Without a service that others reach, a code leads to the server in this very folder.
static QString AboutCode()
{
    const QString about = L::S("DC-Alt-PublishedBKCode");
    if (!ServiceKeys::Configured().Address.isEmpty()) return about;
    return about + "\n\n" + L::S("DC-Alt-BKCodeOnlyHere", Machine::I().Data.absolutePath());
}

void PSaveDataMgr::ShowCode(const QString &code, const QString &ok, const QString &cancel, const Action &OnOK)
{
    ToastManager::AddBody(L::S("DC-Alt-CopiedOnClipboard"));
    S::CopyToClipboard(code);
    InputTextConfirmManager::OpenCodeDialog(
        AboutCode(), L::S(ok), L::S(cancel),
        [OnOK](bool yes, const QString &) {
            ForgetCode();
            // A first publication passes an empty action, which must not be called.
            if (yes && OnOK) OnOK();
        },
        code);
}

// Also one that is shown again brings the save of today, from the server in use.
void PSaveDataMgr::OnClickPublishBK()
{
    // Asked while the question is being set up, before DoPublishBKCode runs, since publishing may
    // change the answer.
    Ask("PublishBK", [isFirst = !Service().IsAlreadyPublishedBKCode()] {
        LoadingManager::OpenLoading("");
        Service().DoPublishBKCode(
            [isFirst](const QString &code) {
                Reopen();
                // For a code that existed before, the yes button reads "WD-Btn-Republish" and
                // leads to Republish, and WORD_OK sits on the button that merely closes.
                isFirst ? ShowCode(code, "WORD_OK", "WORD_CLOSE", {})
                        : ShowCode(code, "WD-Btn-Republish", "WORD_OK", Republish);
            },
            ShowError, false);
    });
}

// Makes the same service call as OnClickPublishBK, but with true as the last argument. The code
// that comes back isn't shown, only the note that the upload has ended.
void PSaveDataMgr::Republish()
{
    LoadingManager::OpenLoading("");
    Service().DoPublishBKCode(
        [](const QString &) {
            Reopen();
            AwaitOK("DC-Alt-AfterUpload");
        },
        ShowError, true);
}

void PSaveDataMgr::OnClickUseBK()
{
    InputTextConfirmManager::OpenCodeDialog(
        L::S("TEXT_PLACEHOLDER_CODE"), L::S("WORD_OK"), L::S("WORD_CLOSE"),
        [](bool ok, const QString &code) {
            ForgetCode();
            // An empty code counts as a cancel and never reaches the service.
            if (!ok || code.isEmpty()) return;
            LoadingManager::OpenLoading("");
            Service().DoUseBKCode(
                code,
                [](const QString &id, const QString &password) {
                    // The overlay has to go first, because TakeOver may open a question.
                    LoadingManager::CloseLoading();
                    TakeOver(id, password);
                },
                ShowError);
        },
        "");
}

// Three cases. With the current account A and password p, the pair (A, p) changes nothing and
// keeps the account; (A, q) takes over just the password q; (B, any) would bring another account's
// save, so it is asked about first.
void PSaveDataMgr::TakeOver(const QString &id, const QString &password)
{
    if (Service().IsSameWithCurrentID(id) && password == UserData::UserPS()) {
        Service().KeepAccount();
        return AwaitOK("HELP-TTL-DVT-104");
    }
    if (Service().IsSameWithCurrentID(id)) {
        LoadingManager::OpenLoading("");
        return Service().DoTakePassword(
            password,
            [] {
                LoadingManager::CloseLoading();
                AwaitOK("DC-Alt-AfterNewPassword");
            },
            ShowError);
    }
    ConfirmManager::OpenDialog(L::S("DC-Cfm-DoSaveDataMgrAction", L::S("WD-SaveDataMgrAction-RestoreBK")),
        L::S("WORD_OK"), L::S("WORD_CANCEL"), [=](bool yes) {
            // A refusal is reported to the service as well, in the same way as a code that leads
            // to the current account.
            if (!yes) return Service().KeepAccount();
            LoadingManager::OpenLoading("");
            Service().DoConfirmUseBKCode(
                id, password,
                [] {
                    // The game closes once the note is confirmed, so play doesn't go on with the
                    // profile from before.
                    Reopen();
                    AwaitOK("DC-Alt-AfterDownloadBKCode", CloseGameAfterUseBK);
                },
                ShowError);
        });
}

// ---- the list of copies

void PSaveDataMgr::OnClickDownloadTotal()
{
    const auto *loader = UDL::Instance();
    if (!loader) return;
    ExDD2::Records rows;
    for (const QString &key : loader->KeysByPlayTime()) {
        auto row = std::make_shared<RowDataExDD2>();
        row->OpenKey = key;
        // The first line becomes the name and the rest the body: "A\nB\nC" gives "A" and "B\nC".
        // Restore gets them joined again for its question.
        const QString text = UDL::GetByKey(key).Head().strRowForRestoreBackup(key);
        row->DispName = text.section('\n', 0, 0);
        row->DispBody = text.section('\n', 1);
        rows << row;
    }
    // The panel is hidden while the list is open; the list's close handler shows it again if the
    // screen still exists.
    SceneObject::SetActive(GMOPanel, false);
    ExDD2::Start()
        ->SetTitle(L::S("LB-Save-Restore"))
        ->SetList(rows)
        ->SetOnClose([] {
            if (const PSaveDataMgr *screen = Instance()) SceneObject::SetActive(screen->GMOPanel, true);
        })
        ->SetOnClickRecord([](RowExDD2 *row) {
            Restore(row->ThisData->OpenKey, row->ThisData->DispName + '\n' + row->ThisData->DispBody);
        })
        ->Open();
    ToastManager::AddBody(L::S("DC-Alt-DownloadTotal-Help"));
}

void PSaveDataMgr::Restore(const QString &key, const QString &row)
{
    // Checked before the question, so the player isn't asked about something that would be
    // refused.
    if (!Service().CanRetakeDownload()) return ShowError("GSS-103");
    // Captured by value: the text is a temporary of the caller and the list is closed before key
    // is used.
    AskFirst(L::S("DC-Cfm-SetThisDataSync") + "\n\n" + row, [=] {
        ExDD2::Close();
        // Noted only after a yes, so cancelling doesn't start the wait for the next restore.
        Service().SetRetakeDownloadTime();
        if (auto *loader = UDL::Instance()) loader->UseAsCurrentSaveData(key);
        Reopen();
    });
}

// ---- the end of a save

void PSaveDataMgr::OnClickResetData()
{
    Ask("DeleteAll", [] {
        // DoResetData takes no callbacks, so the screen is filled anew right after the call,
        // without an overlay.
        Service().DoResetData();
        Reopen();
        AwaitOK("DC-Alt-RestartForDataSafe", CloseGameAfterUseBK);
    });
}

void PSaveDataMgr::OnClickDeleteAccount()
{
    const QString body = L::S("DC-Cfm-Finish-DeleteAccount", L::S("WD-SaveDataMgrAction-DeleteAccount"));
    InputTextConfirmManager::OpenIPFDialog(
        body, L::S("WORD_OK"), L::S("WORD_CANCEL"),
        [](bool ok, const QString &text) {
            // The word must be typed exactly, capitals included; anything else ends here without a
            // message and deletes nothing.
            if (!ok || text != "DeleteAccount") return;
            LoadingManager::OpenLoading("");
            Service().DoDeleteAccount(
                [] {
                    Reopen();
                    AwaitOK("DC-Alt-Finish-DeleteAccount", CloseGameAfterUseBK);
                },
                Error("DAC-001"));
        },
        "");
}
