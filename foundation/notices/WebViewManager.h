#pragma once
#include "Singleton.h"
#include "WebPage.h"
#include <QColor>

// Shows a page inside the game, over everything else, and takes the back key while it is open. Each opening ends with
// exactly one of OnClose and OnError, a frame later.
class WebViewManager : public Behaviour, public Singleton<WebViewManager> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool useToolbar MEMBER UseToolbar)
    Q_PROPERTY(bool isToolbarTop MEMBER IsToolbarTop)
    Q_PROPERTY(QColor colorToolbar MEMBER ColorToolbar)
    Q_PROPERTY(QColor colorText MEMBER ColorText)

public:
    using Behaviour::Behaviour;
    using Action = std::function<void()>;

    // The search engine's way to other sites: such an address leaves for the browser.
    static inline const QString OutboundRedirect = "www.google.com/url?q=http";

    WIRED(QQuickItem, referRect, ReferRect);  // the page lies over it
    bool UseToolbar = true;
    bool IsToolbarTop = true;  // else at the bottom
    QColor ColorToolbar = Qt::black;
    QColor ColorText = Qt::white;
    static inline QPointer<WebPage> webView;  // the open page

    // The title shows until the page tells its own.
    static void OpenURL(
        const QString &url, const QString &title, const Action &OnClose = {}, const Action &OnError = {});

private:
    void Open(const QString &url, const QString &title, const Action &OnClose, const Action &OnError);
    static void Close(const Action &told, bool slides = true);
};
