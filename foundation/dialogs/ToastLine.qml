import QtQuick
import Game

// In the header's first line, beside its buttons. A touch anywhere shows the next one; on it, that is all it does.
Item {
    id: toasts
    readonly property real column: Math.min(width, Theme.column)
    anchors.fill: parent
    ToastManager { goPanel: panel; lblBody: body }

    Item { id: panel; objectName: "toast"; visible: false }
    SoftFace {
        of: panel
        x: (toasts.width - toasts.column) / 2 + 4
        width: toasts.column - 2 * Theme.touch - 3 * Theme.gap
        height: Math.max(34, body.contentHeight - 4)  // two lines end above the titles of open windows
        onVisibleChanged: if (visible) Motion.open(this)
        PointerArea { anchors.fill: parent }

        Picture {
            anchors.fill: parent
            texture: "frame_field"
            border: 10
            color: Theme.ember
        }
        GameLabel {
            id: body
            x: 10
            y: (parent.height - contentHeight) / 2 - 1
            width: parent.width - 2 * x
            fontSizeMode: Text.HorizontalFit  // small only where one line doesn't hold it
            minimumPixelSize: Theme.textSmall
            lineHeight: 0.75
            maximumLineCount: 8
            elide: Text.ElideRight
            onTextChanged: Motion.settle(this)
        }
    }
}
