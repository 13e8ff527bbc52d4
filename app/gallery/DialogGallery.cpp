/*
 * Opens dialogs, toasts, covers and notices, with texts taken from the language tables or built
 * here. Those that report back get a callback that captures this object and passes a short word to
 * Answer, so LblAnswer shows which way the player left or how far a cover has come. The methods
 * share no other state and can be called in whatever order.
 */
#include "DialogGallery.h"
#include "AsyncManager.h"
#include "ConfirmManager.h"
#include "DialogManager.h"
#include "FadeManager.h"
#include "GOHelper.h"
#include "GameLanguage.h"
#include "GridPopupRow.h"
#include "InputTextConfirmManager.h"
#include "L.h"
#include "LoadingManager.h"
#include "PP.h"
#include "SceneObject.h"
#include "ScreenNoticeService.h"
#include "Tell.h"
#include "Template.h"
#include "ToastManager.h"
#include "UntouchableManager.h"
#include "WebViewManager.h"

void DialogGallery::Speak(const QString &language)
{
    // InitLang is given no language, so the choice has to be made before it.
    GameLanguage::Choose(language);
    LangManager::Instance()->InitLang();
}

// ---- dialogs

void DialogGallery::Message()
{
    DialogManager::OpenDialog(L::S("DC-Alt-AfterDownloadAssets"), L::S("WORD_OK"), [this] { Answer("read"); });
}

void DialogGallery::LongMessage()
{
    TellByKey("TEXT_PROLOGUE", [this] { Answer("read"); });
}

// What other players may call themselves.
void DialogGallery::HostileMessage()
{
    // One string mixes unclosed and surplus tags, sizes of 0 and 900, HTML tags and entities, and
    // the placeholders {0} and %1. Then come 60 letters without a place to break the line, 24
    // marks that turn the writing direction to the left, and twelve letters with four combining
    // marks each, which pile up above the line. The button carries its text six times over.
    DialogManager::OpenDialog(
        "<color=#F00>Unclosed <size=900>huge</size> <size=0>tiny</size> </b></color></color> <b>"
        "<img src='file:///etc/passwd'> <script>alert(1)</script> <color=nonsense>&lt;b&gt; &amp; {0} %1\n"
            + QString(60, 'W') + "\n" + QString(24, QChar(0x202E)) + "reversed"
            + QString("Z\u0351\u036b\u0343\u0309").repeated(12),
        QString("An endless button").repeated(6), [this] { Answer("read"); });
}

void DialogGallery::Confirm()
{
    ConfirmManager::OpenDialog(L::S("TEXT_CONFIRM_MOVE_INTO_JAIL"), L::S("WORD_YES"), L::S("WORD_NO"),
        [this](bool result) { Answer(result ? "yes" : "no"); });
}

void DialogGallery::LongConfirm()
{
    ConfirmManager::OpenDialog(L::S("TEXT_CONFIRM_OFFLINE_MODE"), L::S("LB-Opt-Download"), L::S("WORD_I_DONT_KNOW"),
        [this](bool result) { Answer(result ? "yes" : "no"); });
}

void DialogGallery::PictureConfirm()
{
    ConfirmManager::OpenDialog(
        L::S("MasterDesc-JB000002"), L::S("WORD_SELECT"), L::S("WORD_CANCEL"),
        [this](bool result) { Answer(result ? "yes" : "no"); }, "job_robber");
}

void DialogGallery::Input()
{
    // Both answers carry the text handed back, so the label also tells what a cancel returns: "no:
    // " with nothing behind it means an empty text.
    InputTextConfirmManager::OpenIPFDialog(
        L::S("TEXT_ALERT_INPUT_USERID"), L::S("WORD_CONFIRM"), L::S("WORD_CANCEL"),
        [this](bool result, const QString &text) { Answer((result ? "yes: " : "no: ") + text); }, "",
        L::S("LB-Login-UserID"));
}

void DialogGallery::Receive(bool chest)
{
    // This needs ReceiveDialog to be wired, though the header has it as optional, and a
    // ReceiveDialogManager inside it.
    auto *dialog = SceneObject::GetInChildren<ReceiveDialogManager>(ReceiveDialog);
    SceneObject::SetActive(ReceiveDialog, true);
    dialog->SetVisual(L::S("WORD_SOULSTONE") + " x 120", "cur_soulstone", chest, [this] { Answer("taken"); });
}

// ---- toasts and popups

void DialogGallery::Toast()
{
    // Two in one call, which shows how a second toast gets on with the first.
    ToastManager::AddBody(L::S("TEXT_ALERT_SAVE"));
    ToastManager::AddBody(L::S("TEXT_ALERT_COMBINE_JAIL_RESULT"));
}

void DialogGallery::LongToast() { ToastManager::AddBody(L::S("TEXT_ALERT_ABOUT_OFFLINE_MODE")); }

void DialogGallery::Popup(QQuickItem *over)
{
    QQuickItem *popup = GOHelper::AddNewUI(Template::ByName("PopupRow"), over);
    SceneObject::Get<GridPopupRow>(popup)->SetData("<color=#F00>128</color>", "ui_danger");
}

// ---- covers

void DialogGallery::Fade()
{
    // The label goes from "black" to "clear" as the two callbacks run.
    FadeManager::BlackFadeInOut([this] { Answer("black"); }, [this] { Answer("clear"); });
}

void DialogGallery::Load()
{
    LoadingManager::OpenLoading(L::S("DC-Cfm-DownloadAssets"), true);
    // The cover is closed by this delayed action, and the answer comes from the callback of the
    // closing, not from the delay itself.
    AsyncManager::AddDelayedAction(3, [this] { LoadingManager::CloseLoading([this] { Answer("loaded"); }); });
}

void DialogGallery::BlockTouches()
{
    UntouchableManager::DisableTouch();
    // EnableTouch is passed without a capture, so giving the touches back doesn't depend on the
    // gallery still being there.
    AsyncManager::AddDelayedAction(2, UntouchableManager::EnableTouch);
}

// ---- notices

void DialogGallery::Notices()
{
    ScreenNoticeService &notices = ScreenNoticeService::I();
    for (const ScreenNoticeConfigData &notice : notices.ConfigList) PP::Del(notice.ID);  // shows them every time
    // The stored marks have to be deleted before this check begins, or it would still find them.
    notices.StartCheckNotice("Main.Payment", [this] { Answer("told"); });
}

void DialogGallery::Page()
{
    WebViewManager::OpenURL(
        L::S("URL-HELP-PRIVACY-POLICY"), L::S("WORD_BTN_PRIVACY_POLICY"), [this] { Answer("closed"); });
}
