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
    signal pageAsked
    signal logAsked
    signal closed
    visible: false
    CancelOperation { onTargetAction: view.closed() }

    GamePanel {
        anchors { fill: parent; margins: Theme.margin; topMargin: 100 }

        HeroPanel { id: hero; x: -4; y: 12; width: parent.width + 8; onLogAsked: view.logAsked() }
        Row {
            id: worn
            x: 14
            y: 160
            width: parent.width - 2 * x
            height: buttons.y - y - Theme.gap
            spacing: 6
            readonly property real part: (width - 2 * spacing) / 3
            ItemDetail { id: weapon; width: worn.part; height: worn.height }
            ItemDetail { id: armour; width: worn.part; height: worn.height }
            ItemDetail { id: trinket; width: worn.part; height: worn.height }
        }
        PointerArea {
            id: others
            visible: false
            x: worn.x
            y: worn.y
            width: worn.width
            height: worn.height
            ItemDetail { id: list; anchors.fill: parent; title: page.text }
        }
        Row {
            id: buttons
            x: 14
            y: parent.height - height - 14
            width: parent.width - 2 * x
            spacing: Theme.gap
            GameButton { id: page; objectName: "effectsPage"; width: (parent.width - parent.spacing) / 2; implicitHeight: 56; icon: "ui_next"; onClicked: view.pageAsked() }
            GameButton { objectName: "closeAdventurer"; width: page.width; implicitHeight: 56; kind: GameButton.Primary; text: L.s("WORD_CLOSE"); onClicked: view.closed() }
        }
    }
}
