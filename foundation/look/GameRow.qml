import QtQuick
import Game

// The ground of a list's row or of a card that can be tapped.
PointerArea {
    id: row
    property bool chosen: false
    property color tint: Theme.slate

    implicitHeight: Theme.row

    Picture {
        anchors.fill: parent
        texture: "frame_card"
        border: 8
        color: row.pressed ? Qt.lighter(row.tint, 1.35) : row.tint
    }
    Rectangle {
        visible: row.chosen
        width: 3
        anchors { left: parent.left; top: parent.top; bottom: parent.bottom; topMargin: 8; bottomMargin: 8 }
        color: Theme.ember
    }
}
