#include "WebViewManager.h"
#include "AsyncManager.h"
#include "Links.h"

void WebViewManager::OpenURL(const QString &url, const QString &, const Action &OnClose, const Action &OnError)
{
    AsyncManager::AddAction(Links::Open(url) ? OnClose : OnError);
}
