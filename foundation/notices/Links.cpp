/*
 * Decides where an address opens. Addresses on the game's own host are looked up in the "site"
 * list and shown as documents in the game; the rest go to the browser. Open prefers the page
 * dialog and falls back to OpenOnTop, which shows a plain message or starts the browser.
 */
#include "Links.h"
#include "ContentStore.h"
#include "DataRowCommmonPrefab.h"
#include "L.h"
#include "Machine.h"
#include "PrefabDialogManager.h"
#include "SceneObject.h"
#include "Tell.h"
#include "ToastManager.h"
#include <QUrl>

bool Links::IsShipped(const QString &address) { return QUrl(address).host() == "cindervaults.invalid"; }

QString Links::DocumentOf(const QString &address)
{
    if (!ContentStore::Has("site")) return "";
    // Only the first part of the path counts: "/news/today" gives "/news".
    const QString section = '/' + QUrl(address).path().section('/', 1, 1);
    // The first word of a line is the section, the last one the document; words between them are
    // ignored.
    for (const QString &line : ContentStore::Text("site").split('\n'))
        if (line.section(' ', 0, 0) == section) return line.section(' ', -1);
    return "";
}

QString Links::Below(const QString &text, const QString &address)
{
    return IsShipped(address) ? text.trimmed() : text + "\n\n" + address;
}

QString Links::Question(const QString &name, const QString &address)
{
    // Shown is empty for a shipped address, and trimming removes the gap that this leaves at the
    // end.
    return L::S("TEXT_CONFIRM_OPEN_URL", name, Shown(address)).trimmed();
}

static bool OpenInBrowser(const QString &address)
{
    if (Machine::I().OpenLink(address)) return true;
    // Only web addresses are copied and announced; for others the caller just gets false.
    if (address.startsWith("http")) {
        Machine::I().SetClipboard(address);
        ToastManager::AddBody(L::S("LB-Link-NoBrowser", address));
    }
    return false;
}

static QString ShippedDocument(const QString &address)
{
    return Links::IsShipped(address) ? Links::DocumentOf(address) : QString();
}

bool Links::Open(const QString &address, const Action &OnBack)
{
    const QString document = ShippedDocument(address);
    if (document.isEmpty() || !SceneObject::FindActive<PrefabDialogManager>()) return OpenOnTop(address, OnBack);
    PrefabDialogManager::OpenCommonPrefabs("site." + document, OnBack);
    return true;
}

static QString WordsOf(const QString &document)
{
    QStringList paragraphs;
    for (const QString &line : ContentStore::Text(document).split('\n')) {
        const DataRowCommmonPrefab row(line);
        // Texts and headings are kept; rows of other types, such as pictures and buttons, are left
        // out of the message.
        if (row.Type == "T") paragraphs << row.MakeFullText(row.Body);
        else if (row.Type == "H" || row.Type == "I") paragraphs << L::CLZ(row.MakeFullText(row.Body), "FD6", 20);
    }
    return paragraphs.join("\n\n");
}

bool Links::OpenOnTop(const QString &address, const Action &OnBack)
{
    if (const QString document = ShippedDocument(address); !document.isEmpty()) {
        // Only the exact path takes the words from News, and only if that is set; otherwise the
        // document is read.
        const bool isNews = QUrl(address).path() == "/news" && News;
        TellText(isNews ? News() : WordsOf(document), OnBack);
        return true;
    }
    const bool opened = OpenInBrowser(address);
    // Called at once, whether or not the browser opened, as there is no dialog here to wait for.
    if (OnBack) OnBack();
    return opened;
}

void Links::Ask(const QString &name, const QString &address, const Action &OnOpened)
{
    // The answer comes later, so the address and the callback are captured by value.
    AskFirst(Question(name, address), L::S("WORD_OPEN_URL"), [address, OnOpened] {
        Open(address);
        if (OnOpened) OnOpened();
    });
}
