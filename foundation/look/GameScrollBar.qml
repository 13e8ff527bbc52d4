import QtQuick
import Game

Rectangle {
    id: bar
    required property ScrollView view
    readonly property real part: view.height / Math.max(1, view.contentHeight)

    visible: part < 1
    width: 3
    radius: 1.5
    height: Math.max(24, view.height * part)
    x: view.width - width
    y: (1 - view.vertical) * (view.height - height)
    color: Theme.ash
    opacity: view.moving ? 0.9 : 0.35
    Behavior on opacity { NumberAnimation { duration: Theme.fade } }
}
