#include "WebViewManager.h"
#include "AsyncManager.h"
#include "Machine.h"

void WebViewManager::OpenURL(const QString &url, const QString &, const Action &OnClose, const Action &OnError)
{
    AsyncManager::AddAction(Machine::I().OpenLink(url) ? OnClose : OnError);
}
