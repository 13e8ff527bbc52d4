import QtQuick
import Game

// Darkens what lies behind a dialog and keeps all touches from it.
PointerArea {
    id: veil
    cover: true
    onVisibleChanged: if (visible) Motion.appear(veil)

    Rectangle {
        anchors.fill: parent
        color: Theme.night
        opacity: 0.72
    }
}
