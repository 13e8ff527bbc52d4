import QtQuick
import Game

// Keep what is worn, or take what is offered.
Item {
    id: view
    readonly property alias picture: picture
    readonly property alias body: body
    readonly property alias worn: worn.detail
    readonly property alias offer: offer.detail
    readonly property alias reroll: reroll
    readonly property alias mission: mission
    signal rerollAsked
    signal missionAsked
    signal answered(bool accept)

    Picture { id: picture; anchors.horizontalCenter: parent.horizontalCenter; width: 300; height: Math.max(90, slab.y - 4) }
    GamePanel {
        id: slab
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: Theme.margin }
        height: 460

        GameLabel { id: body; x: 18; y: 18; width: parent.width - 2 * x; font.pixelSize: 17 }
        Row {
            id: items
            x: 14
            y: 74
            width: parent.width - 2 * x
            height: buttons.y - y - Theme.gap
            spacing: Theme.gap
            ItemDetail { id: worn; width: (items.width - items.spacing) / 2; height: items.height; title: L.s("LB-Offer-Now") }
            ItemDetail { id: offer; width: worn.width; height: items.height; title: L.s("LB-Offer-New") }
        }
        PointerArea {
            width: Theme.touchSmall
            height: Theme.touchSmall
            x: parent.width - width - 16
            y: 76
            visible: mission.visible
            onClicked: view.missionAsked()
            Picture { id: mission; anchors.centerIn: parent; width: 28; height: 28; icon: "ui_mission"; color: Theme.gold }
        }
        Column {
            id: buttons
            x: 14
            y: parent.height - height - 14
            width: parent.width - 2 * x
            spacing: Theme.gap
            GameButton { id: reroll; objectName: "rerollEquip"; width: parent.width; implicitHeight: 50; icon: "ui_random"; onClicked: view.rerollAsked() }
            Row {
                width: parent.width
                spacing: Theme.gap
                GameButton { objectName: "keepEquip"; width: (parent.width - parent.spacing) / 2; implicitHeight: 56; text: L.s("LB-Offer-Leave"); onClicked: view.answered(false) }
                GameButton { objectName: "takeEquip"; width: (parent.width - parent.spacing) / 2; implicitHeight: 56; kind: GameButton.Primary; text: L.s("LB-Offer-Take"); onClicked: view.answered(true) }
            }
        }
    }
}
