/*
 * Opens the configured page in the web view, with an error dialog if that fails.
 */
#include "PWebViewOpener.h"
#include "DeployManager.h"
#include "L.h"
#include "WebViewManager.h"

void PWebViewOpener::DoOpen()
{
    WebViewManager::OpenURL(UseLang ? L::S(URL) : URL, UseLang ? L::S(Title) : Title, {},
        [] { DeployManager::OpenErrorDialog(L::S("TEXT_ERROR_GET_SERVER_DATA")); });
}
