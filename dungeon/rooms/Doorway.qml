import QtQuick
import Game

// An arch of stone, lit from within.
Item {
    id: door
    property color light: Theme.ember
    property real glow: 0.3
    clip: true

    Rectangle {
        width: parent.width
        height: parent.height + radius           // its lower corners lie below the floor
        radius: width / 3
        border { width: 7; color: Theme.iron }
        gradient: Gradient {
            GradientStop { position: 0.15; color: Theme.night }
            GradientStop { position: 0.85; color: Qt.tint(Theme.night, Qt.alpha(door.light, door.glow)) }
        }
        Rectangle {
            anchors { fill: parent; margins: 6 }
            radius: parent.radius - 6
            color: "transparent"
            border { width: 2; color: door.light }
        }
    }
    Rectangle { anchors.bottom: parent.bottom; width: parent.width; height: 4; color: door.light }
}
