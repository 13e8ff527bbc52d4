import QtQuick
import Game

Rectangle {
    id: bar
    required property ScrollView view
    property real end: view.contentHeight    // of the rows; below them room may be left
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

    // Rows that end just at the edge would pass for the last ones.
    Rectangle {
        objectName: "more"
        parent: bar.view
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
        height: Theme.gap * 3
        opacity: (bar.end - bar.view.height - bar.view.contentY) / height
        visible: opacity > 0
        gradient: Gradient {
            GradientStop { position: 0; color: "transparent" }
            GradientStop { position: 0.5; color: Theme.stone }
        }
        Picture {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            width: 14
            height: width
            icon: "ui_next"
            rotation: 90
            color: Theme.ash
        }
    }
}
