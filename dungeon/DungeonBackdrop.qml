pragma ComponentBehavior: Bound
import QtQuick
import Game

// The dungeon's picture, sunk in the dark but for a pool of light. Each floor has a light of its own, and at both sides
// stands what grows or lies there, nearer with every floor.
Item {
    id: backdrop
    readonly property alias picture: picture
    property int floor: 1
    readonly property int below: Math.max(0, floor - 1)
    readonly property real nearness: 1 - Math.pow(0.8, below)  // 0: on the first floor, 1: never
    readonly property var lights: [Theme.ember, Theme.frost, Theme.moss, Theme.violet, Theme.wisp, Theme.blood]
    readonly property color light: lights[below % lights.length]
    readonly property var upper: ["floor_column", "floor_thorns", "floor_fungus", "floor_web"]  // one floor each
    readonly property var lower: ["floor_skulls", "floor_ribs", "floor_tentacles", "floor_crystals"]  // then by turns
    function dark(cover: real): color { return Qt.alpha(Qt.tint(Theme.night, Qt.alpha(light, 0.07)), cover) }

    Picture { id: picture; anchors.fill: parent; fill: Picture.Crop }
    Rectangle {
        anchors.fill: parent
        gradient: Gradient {
            GradientStop { position: 0.17; color: backdrop.dark(0.97) }
            GradientStop { position: 0.34; color: backdrop.dark(0.66) }
            GradientStop { position: 0.6; color: backdrop.dark(0.82) }
            GradientStop { position: 1; color: backdrop.dark(0.88) }
        }
    }
    Repeater {
        model: [-1, 1]
        Picture {
            id: side
            required property int modelData
            objectName: "scenery"
            x: (backdrop.width - width) / 2 + modelData * (Theme.column / 2 - 14 - 16 * backdrop.nearness)
            y: backdrop.height * 0.095
            width: height * 0.8
            height: backdrop.height * (0.34 + 0.08 * backdrop.nearness)
            texture: backdrop.upper[backdrop.below] ?? backdrop.lower[backdrop.below % backdrop.lower.length]
            color: Qt.tint(Theme.iron, Qt.alpha(backdrop.light, 0.3))
            transform: Scale { origin.x: side.width / 2; xScale: -side.modelData }  // they face each other
        }
    }
    Picture {
        anchors.horizontalCenter: parent.horizontalCenter
        y: parent.height * 0.33 - height / 2
        width: 620
        height: 480
        fill: Picture.Stretch
        texture: "frame_glow"
        color: Qt.alpha(backdrop.light, 0.3)
    }
}
