#include "Links.h"
#include "ContentStore.h"
#include "L.h"
#include "Machine.h"
#include "PrefabDialogManager.h"
#include "SceneObject.h"
#include "ToastManager.h"
#include <QUrl>

bool Links::IsShipped(const QString &address)
{
    return SiteIsShipped && QUrl(address).host() == "cindervaults.invalid";
}

QString Links::DocumentOf(const QString &address)
{
    if (!ContentStore::Has("site")) return "";
    const QString section = '/' + QUrl(address).path().section('/', 1, 1);
    for (const QString &line : ContentStore::Text("site").split('\n'))
        if (line.section(' ', 0, 0) == section) return line.section(' ', -1);
    return "";
}

static bool OpenInBrowser(const QString &address)
{
    if (Machine::I().OpenLink(address)) return true;
    if (address.startsWith("http")) {
        Machine::I().SetClipboard(address);
        ToastManager::AddBody(L::S("LB-Link-NoBrowser", address));
    }
    return false;
}

bool Links::Open(const QString &address, const std::function<void()> &OnBack)
{
    const bool canShow = IsShipped(address) && SceneObject::FindActive<PrefabDialogManager>();
    if (const QString document = canShow ? DocumentOf(address) : ""; !document.isEmpty()) {
        PrefabDialogManager::OpenCommonPrefabs("site." + document, OnBack);
        return true;
    }
    const bool opened = OpenInBrowser(address);
    if (OnBack) OnBack();
    return opened;
}
