#pragma once
#include "Behaviour.h"
#include <QQmlComponent>

// Shortcuts to the menus that were opened last, kept over restarts. They stand below its own object.
class GrandMenuReminder : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    static constexpr auto PLAYER_PREF_KEY_LIST = "RecentMenu";
    static constexpr int RECENT_MENU_NUM_MAX = 3;
    // Shortcuts; the objectName is the menu's
    WIRED_LIST(QQmlComponent, buttonList, ButtonList);

    void SetVisual();
    Q_INVOKABLE void OnAddRecent(QQuickItem *go);  // a menu that was opened; one in the list keeps its place

protected:
    void OnEnable() override { SetVisual(); }
};
