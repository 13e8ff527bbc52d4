import QtQuick
import Game

// The dungeon's picture, sunk in the dark but for a pool of light. Each floor has a light of its own.
Item {
    id: backdrop
    readonly property alias picture: picture
    property int floor: 1
    readonly property var lights: [Theme.ember, Theme.frost, Theme.moss, Theme.violet, Theme.wisp, Theme.blood]
    readonly property color light: lights[Math.max(0, floor - 1) % lights.length]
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
