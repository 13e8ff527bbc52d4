import QtQuick
import Game

// The adventurer in detail: what it wears, and all that works on it.
GameVeil {
    id: view
    readonly property alias visual: hero.visual
    readonly property alias weapon: weapon
    readonly property alias armour: armour
    readonly property alias trinket: trinket
    readonly property alias others: others
    readonly property alias otherDetails: list.detail
    readonly property alias page: page
    property bool burdened
    signal pageAsked
    signal logAsked
    signal closed
    visible: false
    CancelOperation { onTargetAction: view.closed() }

    GamePanel {
        anchors { top: parent.top; bottom: parent.bottom; margins: Theme.margin; topMargin: 100 }
        x: (view.width - width) / 2
        width: Math.min(view.width, Theme.column) - 2 * Theme.margin

        HeroPanel { id: hero; showsRoom: false; y: -10; width: parent.width; onLogAsked: view.logAsked() }
        Button { id: page; visible: false }      // is given the name of the page that shows
        GameTabs {
            id: tabs
            readonly property var keys: [
                "WORD_EQUIP_PARAMETER", "WORD_PERMANENT_PARAMETER", "WORD_ALL_PARAMETER", "WORD_SPREAD_CURSE"
            ]
            objectName: "effectsPages"
            x: Theme.margin
            y: hero.y + hero.height + Theme.gap
            width: parent.width - 2 * x
            pages: keys.slice(0, view.burdened ? 4 : 3).map(key => L.s(key))
            onIndexChanged: {
                for (let i = 0; i < pages.length && page.text !== pages[index]; ++i) view.pageAsked()
            }
        }
        Column {
            id: worn
            readonly property real part: (height - 2 * spacing) / 3
            opacity: others.visible ? 0 : 1
            anchors { left: tabs.left; right: tabs.right; top: tabs.bottom; bottom: close.top }
            anchors { topMargin: Theme.gap; bottomMargin: Theme.gap }
            spacing: 4
            ItemDetail { id: weapon; slot: 0; width: worn.width; height: worn.part }
            ItemDetail { id: armour; slot: 1; width: worn.width; height: worn.part }
            ItemDetail { id: trinket; slot: 2; width: worn.width; height: worn.part }
        }
        PointerArea {
            id: others
            visible: false
            anchors.fill: worn
            ItemDetail { id: list; anchors.fill: parent }
        }
        GameButton {
            id: close
            objectName: "closeAdventurer"
            anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: Theme.margin }
            implicitHeight: Theme.touchLarge
            kind: GameButton.Primary
            text: L.s("WORD_CLOSE")
            onClicked: view.closed()
        }
    }
}
