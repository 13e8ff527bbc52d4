import QtQuick
import Game

// One free currency in the header's list; no height while there is none for its place.
PointerArea {
    readonly property alias slot: currency
    visible: currency.helpBody
    width: parent ? parent.width : 0
    height: Theme.touchSmall
    onClicked: currency.OnClickOpenHelp()

    HeaderCurrencySlot { id: currency; imgIcon: icon; lblBody: body }
    Picture {
        width: 32
        height: 32
        anchors.verticalCenter: parent.verticalCenter
        AttachVisualImage { id: icon }
    }
    GameLabel {
        x: 42
        width: parent.width - 130
        anchors.verticalCenter: parent.verticalCenter
        wrapMode: Text.NoWrap
        elide: Text.ElideRight
        text: currency.helpBody.split("\n")[0]
    }
    GameLabel {
        anchors { right: mark.left; rightMargin: 8; verticalCenter: parent.verticalCenter }
        font.bold: true
        AttachVisualText { id: body; useLang: false }
    }
    Picture {
        id: mark
        width: 20
        height: 20
        anchors { right: parent.right; verticalCenter: parent.verticalCenter }
        icon: "ui_help"
    }
}
