import QtQuick
import Game

// Keep what is worn, or take what is offered.
OfferFrame {
    id: view
    readonly property alias worn: pair.worn
    readonly property alias offer: pair.offer
    readonly property alias reroll: reroll
    readonly property alias mission: mission
    signal rerollAsked
    signal missionAsked
    signal answered(bool accept)

    goodsHeight: pair.implicitHeight
    extra: GameButton {
        id: reroll
        objectName: "rerollEquip"
        width: parent.width
        icon: "ui_random"
        onClicked: view.rerollAsked()
    }
    answers: [
        GameButton {
            objectName: "keepEquip"
            kind: pair.gain < 0 ? GameButton.Primary : GameButton.Plain
            text: L.s("LB-Offer-Leave")
            onClicked: view.answered(false)
        },
        GameButton {
            objectName: "takeEquip"
            kind: pair.gain > 0 ? GameButton.Primary : GameButton.Plain
            text: L.s("LB-Offer-Take")
            onClicked: view.answered(true)
        }
    ]

    ItemPair { id: pair; anchors.fill: parent; wanted: mission.visible }
    PointerArea {
        anchors.right: parent.right
        width: Theme.touchSmall
        height: Theme.touchSmall
        onClicked: if (mission.visible) view.missionAsked()
        Picture { id: mission; anchors.centerIn: parent; width: 28; height: 28; icon: "ui_mission"; color: Theme.gold }
    }
}
