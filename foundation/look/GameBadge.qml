import QtQuick
import Game

// A small mark on a corner: a number, "New".
Item {
    id: badge
    property string text
    property color color: Theme.blood
    visible: text
    implicitWidth: Math.max(implicitHeight, label.implicitWidth + 10)
    implicitHeight: 20

    Picture {
        anchors.fill: parent
        texture: "frame_fill"
        border: 15
        color: badge.color
    }
    GameLabel {
        id: label
        anchors.centerIn: parent
        text: badge.text
        font { pixelSize: Theme.textTiny + 1; bold: true }
        wrapMode: Text.NoWrap
    }
}
