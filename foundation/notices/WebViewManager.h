#pragma once
#include <QString>
#include <functional>

// Shows a page of the web: where Links sends it, while the game goes on.
class WebViewManager {
public:
    using Action = std::function<void()>;
    // OnClose comes on the next frame, OnError in its place for what is no web address.
    static void OpenURL(
        const QString &url, const QString &title, const Action &OnClose = {}, const Action &OnError = {});
};
