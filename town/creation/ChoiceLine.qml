import QtQuick
import Game

// A line of the creation screen: what it is for, what is chosen, and an explanation. A tap changes the choice.
GameRow {
    id: line
    property alias caption: caption.text
    property string emptyIcon: "ui_plus"
    property bool explains: true
    readonly property alias choice: choice
    readonly property alias body: body
    signal helpAsked
    signal iconClicked

    width: parent ? parent.width : 0
    height: Theme.touchLarge

    CreationChoice { id: choice; lblBody: body; imgIcon: icon }
    SoundThrower { castWhenClick: true; thisSound: SoundThrower.OK }

    PointerArea {
        id: slot
        objectName: "icon"
        width: Theme.touchLarge
        height: parent.height
        onClicked: line.iconClicked()
        Picture { id: icon; visible: false; anchors { fill: parent; margins: Theme.gap } }
        Picture {
            visible: !icon.visible
            anchors { fill: parent; margins: Theme.margin }
            icon: line.emptyIcon
            color: Theme.ash
        }
    }
    GameLabel { id: caption; x: slot.width; y: 5; color: Theme.ash; font.pixelSize: Theme.textSmall }
    GameLabel {
        id: body
        anchors { left: slot.right; right: arrow.left; top: caption.bottom }
        font.bold: true
        wrapMode: Text.NoWrap
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: Theme.textTiny
        elide: Text.ElideRight
    }
    GameLabel { visible: !body.text; x: body.x; y: body.y; text: L.s("LB-Create-None"); color: Theme.ash }
    Picture {
        id: arrow
        anchors {
            right: help.visible ? help.left : parent.right
            margins: Theme.gap
            verticalCenter: parent.verticalCenter
        }
        width: 20
        height: width
        icon: "ui_next"
        color: Theme.ember
    }
    GameButton {
        id: help
        objectName: "help"
        visible: line.explains
        anchors { right: parent.right; rightMargin: 6; verticalCenter: parent.verticalCenter }
        width: Theme.touch
        small: true
        icon: "ui_help"
        onClicked: line.helpAsked()
    }
}
