import QtQuick
import Game

// One copy of the save, with a button that renews it.
Item {
    id: card
    required property string icon
    property alias window: window
    property alias button: upload
    property alias text: upload.text
    signal clicked()

    implicitHeight: Math.max(92, label.height + (upload.visible ? 34 : 24))

    Picture {
        anchors.fill: parent
        texture: "frame_card"
        border: 8
        color: Theme.slate
    }
    Picture {
        x: 12
        width: Theme.icon
        height: width
        anchors.verticalCenter: parent.verticalCenter
        icon: card.icon
        color: Theme.ember
    }
    GameLabel {
        id: label
        x: 72
        y: upload.visible ? 12 : (parent.height - height) / 2
        width: parent.width - x - 12
        lineHeight: 1.25
        PSaveDataMgrInfoWindow { id: window; lblBody: label }
    }
    GameButton {
        id: upload
        anchors { right: parent.right; bottom: parent.bottom; margins: 8 }     // beside the last, short line
        small: true
        width: 118
        onClicked: card.clicked()
    }
}
