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

    implicitHeight: Math.max(92, label.height + 24)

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
        width: parent.width - x - (upload.visible ? upload.width + 20 : 12)
        anchors.verticalCenter: parent.verticalCenter
        lineHeight: 1.25
        PSaveDataMgrInfoWindow { id: window; lblBody: label }
    }
    GameButton {
        id: upload
        x: parent.width - width - 10
        anchors.verticalCenter: parent.verticalCenter
        small: true
        width: 118
        onClicked: card.clicked()
    }
}
