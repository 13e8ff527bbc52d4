/*
 * Keeps menu names as a JSON list in the preferences and builds the shortcuts from it. OnAddRecent
 * puts a new name in front, stores the list and has SetVisual rebuild the buttons.
 */
#include "GrandMenuReminder.h"
#include "DebugHelper.h"
#include "GOHelper.h"
#include "Preferences.h"
#include "S.h"

static QStringList Remembered()
{
    return S::FromJson<QStringList>(Preferences::Text(GrandMenuReminder::PLAYER_PREF_KEY_LIST, "[]"));
}

void GrandMenuReminder::SetVisual()
{
    // Clears everything below the object, so nothing else should be placed there.
    GOHelper::RemoveAllChildren(Object());
    for (const QString &menu : Remembered())
        for (const auto &button : ButtonList)
            if (button && button->objectName() == menu) GOHelper::AddUnpooledUI(button, Object());
}

void GrandMenuReminder::OnAddRecent(QQuickItem *go)
{
    if (!go) return;
    const QString menu = go->objectName().remove("(Clone)");
    QStringList menus = Remembered();
    if (menus.contains(menu)) return DebugHelper::W("already contained go.name: " + menu);
    menus.prepend(menu);
    // With A, B and C stored, adding D leaves D, A and B.
    Preferences::Set(PLAYER_PREF_KEY_LIST, S::ToJson(menus.mid(0, RECENT_MENU_NUM_MAX)));
    Preferences::Flush();
    SetVisual();
}
