import QtQuick
import Game

// The log over whatever shows. Folded, it is a tab in the left margin, where no screen has anything; a tap folds it and
// opens it again.
Item {
    id: overlay
    property bool open: false
    anchors.fill: parent
    LogViewer { lblBody: body }

    PointerArea {
        objectName: "logTab"
        visible: !overlay.open
        y: overlay.height / 2
        width: Theme.margin
        height: Theme.touch
        onClicked: overlay.open = true
        Rectangle { anchors.fill: parent; color: Theme.night; opacity: 0.6 }
        GameLabel {
            anchors.centerIn: parent
            rotation: -90
            color: Theme.moss
            font.pixelSize: Theme.textTiny
            text: "log"
        }
    }
    PointerArea {
        objectName: "logLines"
        visible: overlay.open
        width: overlay.width
        height: body.height
        onClicked: overlay.open = false
        Rectangle { anchors.fill: parent; color: Theme.night; opacity: 0.6 }
        GameLabel {
            id: body
            width: parent.width
            color: Theme.moss
            font.pixelSize: Theme.textTiny
            wrapMode: Text.WrapAnywhere
        }
    }
}
