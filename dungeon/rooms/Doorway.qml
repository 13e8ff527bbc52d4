pragma ComponentBehavior: Bound
import QtQuick
import Game

// An arch of stones around a passage that leads away into a light.
Item {
    id: door
    property color light: Theme.ember
    property real glow: 0.3
    property bool barred: false
    property real rim: 16                    // the stones' width
    property int wedges: 11                  // in the bow
    readonly property real bow: (width - rim) / 2
    readonly property int courses: Math.max(1, Math.round((height - width / 2) / (Math.PI * bow / wedges)))
    clip: true

    component Arch: Rectangle {
        required property real inset
        x: inset
        y: inset
        width: door.width - 2 * inset
        height: door.height + radius         // its lower corners lie below the floor
        radius: width / 2
        border.width: 2
    }
    component Stone: Rectangle {
        required property int index
        width: door.rim
        radius: 2
        color: Qt.darker(Qt.tint(Theme.leather, Qt.alpha(door.light, 0.25)), 1.15 + index * 7 % 5 / 8)
        border.color: Qt.darker(color, 1.25)
    }

    Arch { inset: 2; color: Theme.night; border.color: Theme.night }
    Picture {
        x: -door.width / 5
        y: door.height * 0.42
        width: door.width - 2 * x
        height: door.height * 1.16
        fill: Picture.Stretch
        texture: "frame_glow"
        color: Qt.alpha(door.light, Math.min(1, 1.3 * door.glow))
    }
    Arch { inset: door.rim * 1.9; color: "transparent"; border.color: Qt.alpha(door.light, 0.12) }
    Arch { inset: door.rim; color: Qt.alpha(door.light, door.glow / 5); border.color: door.light }
    Repeater {
        model: door.barred ? 5 : 0
        Rectangle {
            required property int index
            x: door.width * (index + 1) / 6 - width / 2
            y: door.width / 2 - Math.sqrt(door.bow ** 2 - (x + width / 2 - door.width / 2) ** 2)
            width: 6
            height: door.height
            color: Qt.darker(Theme.iron, 1.2)
        }
    }
    Repeater {
        model: door.wedges
        Stone {
            readonly property real angle: Math.PI * (index + 0.5) / door.wedges
            x: door.width / 2 - door.bow * Math.cos(angle) - width / 2
            y: door.width / 2 - door.bow * Math.sin(angle) - height / 2
            height: Math.PI * door.bow / door.wedges - 1
            rotation: angle * 180 / Math.PI
            antialiasing: true
        }
    }
    Repeater {
        model: 2 * door.courses
        Stone {
            x: index % 2 ? door.width - width : 0
            y: door.width / 2 + 1 + Math.floor(index / 2) * (height + 1.5)
            height: (door.height - door.width / 2) / door.courses - 1.5
        }
    }
    Rectangle { x: door.rim; y: door.height - 3; width: door.width - 2 * x; height: 3; color: door.light }
}
