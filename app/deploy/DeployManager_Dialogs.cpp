/*
 * Shows errors to the player and, for the grave ones, ends the program. An error with a code gets
 * its text from the content's "error" table if it has a row there, otherwise from the caller, and
 * offers a link. The closing variant builds on that dialog and hangs the optional report, the fade
 * and the quit on its end, each step started by the callback of the one before.
 */
#include "BrackwellInitializer.h"
#include "ConfirmManager.h"
#include "ContentStore.h"
#include "DebugHelper.h"
#include "DeployManager.h"
#include "DialogManager.h"
#include "ExMasterData.h"
#include "FadeManager.h"
#include "GameControllers.h"
#include "L.h"
#include "Links.h"
#include "LoadingManager.h"
#include "Machine.h"
#include "NeoMasterObject.h"
#include "Program.h"
#include "Tell.h"
#include "WebHelper.h"

// Some codes have a text of their own.
static QString BodyOfCode(const QString &code)
{
    // Built once, at the first error with a code; if the content has no "error" by then, the table
    // stays empty for the rest of the run. The rows belong to this function and are deleted once
    // their keys are copied.
    static const QHash<QString, QString> keys = [] {
        QHash<QString, QString> made;
        if (!ContentStore::Has("error")) return made;
        const auto rows = Json::Read<NeoMasterObject>(ContentStore::Bytes("error")).GetMasterList();
        for (const ExMasterData *row : rows) made[row->ID] = row->ParamKey();
        qDeleteAll(rows);
        return made;
    }();
    return keys.value(code);
}

void DeployManager::OpenErrorDialog(const QString &code, const QString &body, Callback OnEnd)
{
    LoadingManager::CloseLoading();
    const QString key = BodyOfCode(code);
    const QString ownLink = L::S("URL-" + code);
    // A code without an address of its own falls back to the contact page.
    const QString link = ownLink.isEmpty() ? L::S("URL_CONTACT") : ownLink;
    const QStringList parts{L::S("TEXT_DIALOG_COMMON_ERROR1", code), L::S("HELP-" + code),
        L::S("TEXT_DIALOG_COMMON_ERROR2", key.isEmpty() ? body : L::S(key))};
    Program::TellError(code + ' ' + body);
    ConfirmManager::OpenDialog(
        Links::Below(parts.join("\n\n"), link), L::S("WORD_OPEN_URL"), L::S("WORD_CLOSE"), [link, OnEnd](bool opens) {
            if (opens) Links::OpenOnTop(link, OnEnd.Call);
            else if (OnEnd.Call) OnEnd.Call();
        });
}

void DeployManager::OpenErrorDialog(const QString &body, Callback OnEnd)
{
    LoadingManager::CloseLoading();
    DebugHelper::W("[OpenErrorDialog] " + body);
    Program::TellError(body);
    TellText(body, OnEnd.Call);
}

static void FadeAndQuit()
{
    FadeManager::OpenFade(1, Qt::black, [] { Machine::I().Quit(0); });
}

void DeployManager::OpenErrorDialogClosingApp(const QString &code, const QString &detail, bool sendReport)
{
    // The player reads a fixed text; detail goes only into the report, and is dropped when none is
    // sent.
    OpenErrorDialog(code, L::S("DC-Alt-RestartForDataSafe"), [code, detail, sendReport] {
        LoadingManager::OpenLoading("Sending report...", true);
        if (!sendReport) return FadeAndQuit();
        WebHelper::PublishReport([code, detail] {
            WebHelper::AttachCommonFilesForReport();
            // The outcome of sending is ignored: the program quits after a failed report too.
            WebHelper::SendReport(code + ' ' + detail, [](bool) {
                LoadingManager::CloseLoading();
                FadeAndQuit();
            });
        });
    });
}

void DeployManager::CloseForNotPlayable(const QString &body)
{
    GameControllers::Destroy();
    LoadingManager::CloseLoading();
    Program::TellError(body);
    DialogManager::OpenLast(body, IsJp() ? "とじる" : "Close", [body] {
        Machine::I().Quit(0);
        CloseForNotPlayable(body);  // whoever is still here must not go on
    });
}
