import QtQuick
import Game

// Touches go through it: they show the next one.
Item {
    id: toasts
    readonly property real widest: Math.min(width, 480) - 4 * Theme.margin
    anchors.fill: parent
    ToastManager { goPanel: panel; lblBody: body }

    Item { id: panel; objectName: "toast"; visible: false }
    SoftFace {
        of: panel
        width: body.contentWidth + 48
        height: body.height + 24
        anchors.horizontalCenter: parent.horizontalCenter
        y: Theme.header + Theme.gap + Theme.row      // below the heading of a page, and the enemy's bar
        onVisibleChanged: if (visible) Motion.open(this)
        Untouchable { }

        Picture {
            anchors.fill: parent
            texture: "frame_field"
            border: 10
            color: Theme.ember
        }
        GameLabel {
            id: body
            width: toasts.widest - 48
            anchors.centerIn: parent
            horizontalAlignment: Text.AlignHCenter
            maximumLineCount: 8
            elide: Text.ElideRight
            onTextChanged: Motion.settle(this)
        }
    }
}
