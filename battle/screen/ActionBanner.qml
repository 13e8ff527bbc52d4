import QtQuick
import Game

// What a fighter is doing.
Picture {
    id: banner
    property alias label: label
    property real most: 400                  // width
    property bool latest: true               // nobody has acted since
    opacity: latest ? 1 : 0
    visible: false
    width: Math.min(most, label.implicitWidth + 40)
    height: 38
    texture: "frame_button"
    border: 10
    onVisibleChanged: if (visible) Motion.open(banner)

    GameLabel {
        id: label
        x: 20
        width: parent.width - 2 * x
        anchors { verticalCenter: parent.verticalCenter; verticalCenterOffset: -2 }
        font { pixelSize: Theme.textLarge; bold: true }
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        wrapMode: Text.NoWrap
    }
}
