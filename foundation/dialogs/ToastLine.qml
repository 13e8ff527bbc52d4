import QtQuick
import Game

// In the header's first line, beside its buttons. A touch anywhere shows the next one; on it, that is all it does.
Item {
    id: toasts
    readonly property real column: Math.min(width, Theme.column)
    anchors.fill: parent
    ToastManager { goPanel: panel; lblBody: body }

    Item { id: panel; objectName: "toast"; visible: false; onVisibleChanged: if (visible) shine.restart() }
    SoftFace {
        of: panel
        x: (toasts.width - toasts.column) / 2 + 4
        y: 1
        width: Math.max(216, body.contentWidth + 2 * body.x)  // over the status; over the last warning only if it must
        height: Math.max(38, body.contentHeight - 1)          // two lines end above the titles of open windows
        onVisibleChanged: if (visible) Motion.open(this)
        PointerArea { anchors.fill: parent }

        Picture {  // seen from the corner of the eye. Several in a row of one colour need it only once.
            visible: color.a > 0
            anchors.centerIn: parent
            width: 800
            height: 260
            texture: "frame_glow"
            fill: Picture.Stretch
            color: body.tone
            onColorChanged: shine.restart()
            NumberAnimation on opacity {
                id: shine
                running: false
                from: 0.6
                to: 0
                duration: 3 * Theme.fade
                easing.type: Easing.InOutQuad
            }
        }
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
            width: toasts.column - 2 * Theme.touch - 3 * Theme.gap - 2 * x
            // Three lines end above the balances, of which they may speak.
            font.pixelSize: text.split("\n").length > 2 ? Theme.textBody - 1 : Theme.textHeading - 2
            fontSizeMode: Text.HorizontalFit  // small only where one line doesn't hold it
            minimumPixelSize: Theme.textSmall
            lineHeight: 0.75
            maximumLineCount: 8
            elide: Text.ElideRight
            onTextChanged: Motion.settle(this)
        }
    }
}
