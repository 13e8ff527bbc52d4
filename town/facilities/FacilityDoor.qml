import QtQuick
import Game

// One thing to do in a room: its name, and what it is good for.
GameRow {
    id: door
    property alias icon: picture.icon
    property alias text: caption.text
    property alias about: about.text
    readonly property alias caption: caption
    width: parent ? parent.width : 0
    height: 84
    SoundThrower { castWhenClick: true; thisSound: SoundThrower.OK }

    Picture {
        id: picture
        x: Theme.gap
        width: Theme.icon
        height: width
        anchors.verticalCenter: parent.verticalCenter
    }
    GameLabel {
        id: caption
        anchors { left: picture.right; leftMargin: Theme.gap; verticalCenter: parent.verticalCenter }
        width: 108
        color: Theme.ember
        font.bold: true
    }
    GameLabel {
        id: about
        anchors { left: caption.right; right: parent.right; margins: Theme.gap; verticalCenter: parent.verticalCenter }
        color: Theme.ash
        font.pixelSize: Theme.textSmall
    }
}
