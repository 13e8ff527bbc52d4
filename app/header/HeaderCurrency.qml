import QtQuick
import Game

// One free currency in the header's list; no height while there is none for its place.
PointerArea {
    readonly property alias slot: currency
    width: parent ? parent.width : 0
    height: amount.text ? Theme.touch : 0
    visible: amount.text
    onClicked: currency.OnClickOpenHelp()

    HeaderCurrencySlot { id: currency; imgIcon: icon; lblBody: body }
    Picture {
        x: 4
        width: 36
        height: 36
        anchors.verticalCenter: parent.verticalCenter
        AttachVisualImage { id: icon }
    }
    GameLabel {
        id: amount
        x: 52
        anchors.verticalCenter: parent.verticalCenter
        font { pixelSize: Theme.textHeading; bold: true }
        AttachVisualText { id: body; useLang: false }
    }
    Picture { x: parent.width - 32; width: 24; height: 24; anchors.verticalCenter: parent.verticalCenter; icon: "ui_help" }
}
