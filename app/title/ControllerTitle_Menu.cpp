/*
 * Builds the title's menu, carries out what is picked in it, and moves between the title, the
 * prologue and the credits. OnClickOpenMenu lists the fixed entries and one row for each credit;
 * the key of the picked row comes back to OnMenu, which looks it up among the actions and
 * otherwise takes it for a credit. The prologue is a pair of tweens that have to be stopped
 * together before they are started again or the panel is left.
 */
#include "AssetBundleManager.h"
#include "ControllerTitle.h"
#include "DeployManager.h"
#include "ExDropdownManager.h"
#include "FadeManager.h"
#include "L.h"
#include "Links.h"
#include "OptionDialogManager.h"
#include "PSaveDataMgr.h"
#include "Tell.h"
#include "ToastManager.h"
#include "Tween.h"
#include "WebViewManager.h"
#include "WhileAlive.h"

// ---- the menu

namespace {

// Key identifies the menu row; the other three are text keys that L::S resolves when needed. A new
// entry in the table is enough to be listed and found, but its Key must differ from those of the
// actions in OnMenu, which are looked up first.
struct Credit {
    const char *Key, *Line, *Name, *Address;
};
// clang-format off
const Credit credits[] = {
    {"Artist", "WORD_CREDIT_ARTIST", "NM-Credit-Artist", "URL_ARTIST"},
    {"Artist2", "WORD_CREDIT_ARTIST2", "NM-Credit-Artist2", "URL_ARTIST2"},
    {"Composer", "WORD_CREDIT_MUSIC", "NM-Credit-Music", "URL_MUSIC_COMPOSER"},
};
// clang-format on

std::shared_ptr<RowDataExDropdown> Row(const QString &key, const QString &text, bool isButton)
{
    auto row = std::make_shared<RowDataExDropdown>();
    row->InnerKey = key;
    row->FilterText = text;
    (isButton ? row->BtnBody : row->Body) = text;
    return row;
}

void OpenPrivacyPolicy()
{
    WebViewManager::OpenURL(L::S("URL-HELP-PRIVACY-POLICY"), L::S("WORD_BTN_PRIVACY_POLICY"), {},
        [] { DeployManager::OpenErrorDialog(L::S("TEXT_ERROR_GET_SERVER_DATA")); });
}

// The menu stays open behind the question.
void AskForCredit(const QString &key)
{
    // A key that matches no credit falls through without any effect.
    for (const Credit &credit : credits) {
        if (key != credit.Key) continue;
        const QString address = L::S(credit.Address);
        Links::Ask(L::S(credit.Name), address);
    }
}

}

void ControllerTitle::OnClickOpenMenu()
{
    RowList<RowDataExDropdown> rows{
        Row("Prologue", L::S("WORD_PROLOGUE"), true),
        Row("Support", L::S("WORD_SUPPORT"), true),
        Row("PrivacyPolicy", L::S("WORD_BTN_PRIVACY_POLICY"), true),
        Row("News", L::S("WORD_RECENT_NEWS"), true),
        Row("ClearCache", L::S("WORD_CLEAR_CACHE"), true),
        Row("SpecialThx", L::S("LB-Title-Thanks"), true),
    };
    for (const Credit &credit : credits) rows.append(Row(credit.Key, L::S(credit.Line), false));
    ExDropdownManager::OpenDialog(
        rows, WhileAlive(this, [this](bool chosen, const QString &key) { OnMenu(chosen, key); }), false);
    ExDropdownManager::SetNum(L::S("LB-Title-MenuHeading"));
}

void ControllerTitle::OnMenu(bool chosen, const QString &key)
{
    if (!chosen) return ExDropdownManager::CloseDialog();
    // Checked before the menu is closed, so the player reads the message and can pick something
    // else.
    if (key == "News" && News->list->isEmpty())
        return ToastManager::AddBody(L::S("TEXT_ERROR_GET_SERVER_DATA") + "\n\n" + L::S("TEXT_ALERT_DATA_MOVE_DELAY"));
    // clang-format off
    static const QHash<QString, void (*)(ControllerTitle *)> actions{
        {"Prologue", [](ControllerTitle *title) { title->OpenPrologue(); }},
        {"Support", [](ControllerTitle *title) { title->BtnSup->OpenURL(); }},
        {"PrivacyPolicy", [](ControllerTitle *) { OpenPrivacyPolicy(); }},
        {"News", [](ControllerTitle *title) { title->News->OnClickOpenList(); }},
        {"ClearCache", [](ControllerTitle *title) { title->OnClickDeleteCache(); }},
        {"SpecialThx", [](ControllerTitle *title) { title->OpenSpecialThanks(); }},
    };
    // clang-format on
    const auto action = actions.value(key);
    // QHash::value gives a null pointer for an unknown key, which sends credits this way. The
    // actions take the title as an argument because their table is static: a captured title would
    // be the first one, even after the scene was loaded anew.
    if (!action) return AskForCredit(key);
    ExDropdownManager::CloseDialog();
    action(this);
}

// ---- prologue and credits

static void StopBoth(const ControllerTitle &title)
{
    // Tweens left from an earlier opening would go on moving the same two items against the new
    // ones.
    Tween::Kill(title.MskPrologue);
    Tween::Kill(title.LblPrologue);
}

// The window sinks from above and the text in it rises as much: the text stands still and is uncovered line by line.
void ControllerTitle::OpenPrologue()
{
    FadeManager::BlackFadeInOut(WhileAlive(this, [this] {
        Rotater->OpenPanel(Prologue);
        StopBoth(*this);
        // Both ways must have the same length, duration and linear curve, so that the two offsets
        // cancel out at any moment: -700 and 700 at the start, -350 and 350 after 22.5 seconds, 0
        // and 0 at the end.
        constexpr double way = 700;
        const Tween::With slowly{.Duration = 45, .Curve = Tween::Ease::Linear};
        MskPrologue->setY(-way);
        LblPrologue->setY(way);
        Tween::MoveY(MskPrologue, 0, slowly);
        Tween::MoveY(LblPrologue, 0, slowly);
    }));
}

void ControllerTitle::ClosePrologue()
{
    // The items stay where they were stopped; OpenPrologue sets both positions afresh.
    StopBoth(*this);
    Rotater->FadePanel(TitleItself);
}

void ControllerTitle::OpenSpecialThanks() { Rotater->FadePanel(Credits); }
void ControllerTitle::CloseSpecialThanks() { Rotater->FadePanel(TitleItself); }

// ---- the small buttons

void ControllerTitle::OnClickAboutOffline() { TellByKey("TEXT_ALERT_ABOUT_OFFLINE_MODE"); }
void ControllerTitle::OnClickConfigure() { OptionDialogManager::OpenDialog(); }

void ControllerTitle::OnClickSaveDataMgr()
{
    if (PSaveDataMgr *screen = PSaveDataMgr::Instance()) screen->SetVisual();
}

void ControllerTitle::OnClickDeleteCache()
{
    AssetBundleManager::ClearCache([] { ToastManager::AddBody(L::S("TEXT_ALERT_AFTER_CLEAR_CACHE")); },
        [] { ToastManager::AddBody(L::S("TEXT_ERROR_DO_SOMETHING") + '\n' + L::S("DC-Err-ClearCache")); });
}
