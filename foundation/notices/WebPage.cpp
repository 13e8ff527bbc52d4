/*
 * Loads addresses into a stack of pages and signals what became of them. Load shows the game's own
 * documents at once and fetches those of the web, whose reply goes to Arrive and from there to
 * Show, to Fail or out to the browser. The address in wanted marks a load that is under way; once
 * it is cleared or replaced, a late reply is dropped.
 */
#include "WebPage.h"
#include "Http.h"
#include "L.h"
#include "Links.h"
#include "PointerInput.h"
#include "ToastManager.h"
#include "WebViewManager.h"
#include <QTextDocument>

static constexpr double Patience = 20;
static constexpr qint64 LongestPage = 1 << 20;

static bool IsWebAddress(const QString &address)
{
    return address.startsWith("http://") || address.startsWith("https://");
}

static QString OwnDocument(const QString &address)
{
    // Takes all that follows the first colon; later colons stay in the name.
    if (address.startsWith(PageText::OwnPage)) return address.section(':', 1);
    return Links::IsShipped(address) ? Links::DocumentOf(address) : QString();
}

QString WebPage::Title() const
{
    return way.isEmpty() || way.last().Text.Title.isEmpty() ? GivenTitle : way.last().Text.Title;
}

bool WebPage::IsOfTheWeb() const
{
    // Until the first page has come, the address on its way decides.
    const QString address = way.isEmpty() ? wanted : way.last().Address;
    return IsWebAddress(address) && !Links::IsShipped(address);
}

void WebPage::Load(const QString &address)
{
    if (address == wanted || (!way.isEmpty() && address == way.last().Address)) return;
    if (address.contains(WebViewManager::OutboundRedirect)) return emit left(address);
    // Comes before the fetch, because a shipped address may look like one of the web.
    if (const QString document = OwnDocument(address); !document.isEmpty())
        return Show(address, PageText::OfDocument(document));
    if (!IsWebAddress(address)) return Fail();
    wanted = address;
    emit changed();
    Http::Send({.Address = address, .TimeoutSeconds = Patience, .MostBytes = LongestPage},
        [address, page = QPointer(this)](const HttpReply &reply) {
            // By now the page may be destroyed, or the player may have gone back or followed
            // another link.
            if (page && page->wanted == address) page->Arrive(reply);
        });
}

void WebPage::Arrive(const HttpReply &reply)
{
    // A status of 0 fails as well as 400 and above.
    if (!reply.Status || reply.Status >= 400) return Fail();
    const QString address = reply.Address.isEmpty() ? wanted : reply.Address;
    if (reply.Type.startsWith("text/plain"))
        return Show(address, PageText::OfWeb(Qt::convertFromPlainText(reply.Text()), address));
    if (reply.Type.contains("html")) return Show(address, PageText::OfWeb(reply.Text(), address));
    // With no page to stay on, the view is left for good; otherwise the last page stays and only
    // this address goes out.
    if (way.isEmpty()) return emit left(address);
    wanted.clear();
    emit changed();
    Links::Open(address);
}

void WebPage::Show(const QString &address, const PageText &text)
{
    wanted.clear();
    way.append({address, text});
    emit changed();
}

void WebPage::Fail()
{
    wanted.clear();
    emit changed();
    if (way.isEmpty()) emit failed();
    else ToastManager::AddBody(L::S("TEXT_ERROR_GET_SERVER_DATA"));
}

void WebPage::GoBack()
{
    // With one page and a link still loading, the first call only drops the link, and the next one
    // asks to close.
    if (way.isEmpty() || (way.size() == 1 && !IsLoading())) return emit closeAsked();
    if (!IsLoading()) way.removeLast();
    wanted.clear();
    emit changed();
}

void WebPage::OpenInBrowser() { Links::Open(way.isEmpty() ? wanted : way.last().Address); }

void WebPage::OnUpdate()
{
    // The page listens for itself, since WebViewManager disables CancelOperationManager while it
    // is open.
    if (PointerInput::KeyWentDown(Qt::Key_Escape)) GoBack();
}
