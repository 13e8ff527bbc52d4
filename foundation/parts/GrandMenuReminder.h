#pragma once
#include "Behaviour.h"
#include "WiredList.h"
#include <QQmlComponent>

// Shortcuts to the menus that were opened last, kept over restarts. They stand below its own object.
class GrandMenuReminder : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQmlListProperty<QQmlComponent> buttonList READ Wiring)

public:
    using Behaviour::Behaviour;
    static constexpr auto PLAYER_PREF_KEY_LIST = "RecentMenu";
    static constexpr int RECENT_MENU_NUM_MAX = 3;
    QList<QPointer<QQmlComponent>> ButtonList;  // shortcuts; the objectName is the menu's

    void SetVisual();
    Q_INVOKABLE void OnAddRecent(QQuickItem *go);  // a menu that was opened; one in the list keeps its place

protected:
    void OnEnable() override { SetVisual(); }

private:
    QQmlListProperty<QQmlComponent> Wiring() { return WiredList(this, ButtonList); }
};
