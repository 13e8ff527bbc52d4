/*
 * Creates a page view over ReferRect, follows its WebPage and removes it again. OpenURL turns an
 * exception during the setup into OnError; after that the signals closeAsked, failed and left lead
 * to Close, which queues the callback and takes the view away. The static webView holds the open
 * page, and Close needs it to be set.
 */
#include "WebViewManager.h"
#include "AsyncManager.h"
#include "CancelOperationManager.h"
#include "S.h"
#include "SceneObject.h"
#include "Stage.h"
#include "Template.h"
#include "Tween.h"
#include "WebHelper.h"

void WebViewManager::OpenURL(const QString &url, const QString &title, const Action &OnClose, const Action &OnError)
{
    try {
        WebViewManager *manager = Instance();
        if (!manager || !manager->ReferRect) throw std::runtime_error("There is no place for a page.");
        manager->Open(url, title, OnClose, OnError);
    } catch (const std::exception &failure) {
        DebugHelper::W(failure.what());
        AsyncManager::AddAction(OnError);
    }
}

static void Slide(WebPage *page, double to, const std::function<void()> &OnEnd = {})
{
    // An opening slide that still runs would pull against the closing one.
    Tween::Kill(page);
    // Starts from Shown, so a page closed half-way up turns round where it is.
    Tween::Value(page, page->Shown, to, {.Duration = 0.3, .OnComplete = OnEnd},
        [page](double part) { page->setProperty("shown", part); });
}

void WebViewManager::Open(const QString &url, const QString &title, const Action &OnClose, const Action &OnError)
{
    QQuickItem *view = Template::Create(Template::ByName("WebPageView"), ReferRect);
    WebPage *page = SceneObject::Get<WebPage>(view);
    if (!page) throw std::runtime_error("There is no view for a page.");
    // The page before ends through its own signal, so that its own OnClose is told. This must come
    // before webView changes, because Close takes whatever page webView holds.
    if (webView) webView->closeAsked();
    webView = page;

    connect(page, &WebPage::closeAsked, this, [OnClose] { Close(OnClose); });
    connect(page, &WebPage::failed, this, [OnError] { Close(OnError); });
    connect(page, &WebPage::left, this, [OnClose](const QString &address) {
        Close(OnClose, false);
        WebHelper::OpenURL(address);
    });

    const QSize picture = Stage::I().PictureSize(), screen = Stage::I().Window()->size();
    DebugHelper::W(S::F("OpenURL url={0} size={3}x{4} realsize={1}x{2} ", url, picture.width(), picture.height(),
        screen.width(), screen.height()));
    view->setProperty("useToolbar", UseToolbar);
    view->setProperty("isToolbarTop", IsToolbarTop);
    view->setProperty("colorToolbar", ColorToolbar);
    view->setProperty("colorText", ColorText);

    CancelOperationManager::SetDisabled(true);
    page->GivenTitle = title;
    Slide(page, 1);
    // Comes last: a document of the game or an unusable address signals inside this call, when the
    // connections and webView must already stand.
    page->Load(url);
}

// It stays in the way of touches until it has gone.
void WebViewManager::Close(const Action &told, bool slides)
{
    WebPage *page = std::exchange(webView, nullptr);
    // A page that is still sliding out can't reach Close a second time, so its opener is told
    // once.
    page->disconnect(Instance());
    page->SetEnabled(false);
    CancelOperationManager::SetDisabled(false);
    AsyncManager::AddAction(told);
    const auto end = [view = QPointer(page->Object())] { SceneObject::Destroy(view); };
    if (slides) Slide(page, 0, end);
    else AsyncManager::AddDelayedAction(0.4, end);
}
