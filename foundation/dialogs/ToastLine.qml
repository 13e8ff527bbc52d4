import QtQuick
import Game

// Touches go through it: they show the next one.
Item {
    id: toasts
    readonly property real widest: Math.min(width, 480) - 2 * Theme.gap
    anchors.fill: parent
    ToastManager { goPanel: panel; lblBody: body }

    Item { id: panel; objectName: "toast"; visible: false }
    SoftFace {
        of: panel
        width: body.contentWidth + 28
        height: Math.max(40, body.height + 4)
        anchors.horizontalCenter: parent.horizontalCenter
        y: 2                                         // over clock and menu: all else stays free of two lines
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
            width: toasts.widest - 28
            anchors.centerIn: parent
            horizontalAlignment: Text.AlignHCenter
            lineHeight: 0.8
            maximumLineCount: 8
            elide: Text.ElideRight
            onTextChanged: Motion.settle(this)
        }
    }
}
