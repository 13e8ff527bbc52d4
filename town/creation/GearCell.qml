import QtQuick
import Game

// A contract, an amulet or a consumable in the grid of the creation screen; without a title it chooses nothing.
GameRow {
    objectName: "gearCell"
    width: parent ? parent.width : 0

    GridAnyDictRow { id: row; lblTitle: title; lblClosed: closed; imgIcon: icon; imgVisual: visual }

    Picture { id: icon; x: Theme.gap; y: Theme.gap; width: Theme.icon; height: width }
    Picture { id: visual; anchors.fill: icon }
    GameLabel { id: closed; visible: false }
    GameLabel {
        id: title
        anchors { left: icon.right; right: help.left; margins: Theme.gap; verticalCenter: parent.verticalCenter }
        font.bold: true
    }
    GameLabel { visible: !title.text; anchors.centerIn: parent; text: L.s("WORD_BTN_REMOVE"); color: Theme.ash }
    GameButton {
        id: help
        objectName: "help"
        visible: title.text
        anchors { right: parent.right; rightMargin: 6; verticalCenter: parent.verticalCenter }
        small: true
        icon: "ui_help"
        onClicked: row.OnOpenReadDesc()
    }
}
