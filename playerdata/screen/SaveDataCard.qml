import QtQuick
import Game

// One copy of the save, with a button that renews it.
Item {
    id: card
    required property string icon
    property alias window: window
    property alias button: upload
    property alias download: download
    property alias text: upload.text
    property alias about: about.text
    signal clicked()

    // The button stands beside the last line, or below when the lines are long.
    readonly property bool beside: !upload.visible || label.contentWidth < width - label.x - upload.width - 16
    implicitHeight: label.y + Math.max(label.height, Theme.touch) + 12 + (beside ? 0 : upload.height)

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
    }
    GameLabel {
        id: about
        x: label.x
        y: 10
        width: label.width
        color: Theme.gold
        font { pixelSize: Theme.textSmall; bold: true }
    }
    GameLabel {
        id: label
        x: 72
        y: about.y + about.height + 4
        width: parent.width - x - 12
        PSaveDataMgrInfoWindow { id: window; lblBody: label }
    }
    GameButton {
        id: upload
        objectName: "copy"
        anchors { right: parent.right; bottom: parent.bottom; margins: 8 }
        small: true
        width: 118
        onClicked: card.clicked()
    }
    Button { id: download; visible: false }
}
