import QtQuick
import Game

// The worn item beside the one that would take its place.
Item {
    readonly property alias worn: worn.detail
    readonly property alias offer: offer.detail

    ItemDetail {
        id: worn
        width: (parent.width - Theme.gap) / 2
        height: hint.y - 2
        title: L.s("LB-Offer-Now")
        outgoing: true
        slotNumber: offer.slotNumber
    }
    ItemDetail {
        id: offer
        x: worn.width + Theme.gap
        width: worn.width
        height: worn.height
        title: L.s("LB-Offer-New")
    }
    GameLabel {
        id: hint
        anchors { bottom: parent.bottom; bottomMargin: -4; horizontalCenter: parent.horizontalCenter }
        color: Theme.ash
        font.pixelSize: Theme.textSmall
        text: L.s("LB-Offer-TapLine")
    }
}
