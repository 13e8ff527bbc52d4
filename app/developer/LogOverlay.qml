import QtQuick
import Game

// The log over whatever shows; touches go through it.
Item {
    width: parent ? parent.width : 0
    height: body.height
    LogViewer { lblBody: body }

    Rectangle { anchors.fill: parent; color: Theme.night; opacity: 0.6 }
    GameLabel {
        id: body
        width: parent.width
        color: Theme.moss
        font.pixelSize: Theme.textTiny
        wrapMode: Text.WrapAnywhere
    }
}
