import QtQuick
import Game

// A line over a fighter. The newest stands lowest; older ones make room for it and fade.
Item {
    id: popup
    property int newer: 0                    // lines that came after it
    onVisibleChanged: if (visible) coming.restart()
    GridPopupRow { lblBody: body; imgIcon: icon; autoDeleteTime: 2.2 }

    NumberAnimation { id: coming; target: line; property: "scale"; from: 1.5; to: 1; duration: Theme.open; easing.type: Easing.OutCubic }
    Row {
        id: line
        x: -width / 2
        y: -28 - 26 * popup.newer
        spacing: 4
        opacity: Math.max(0, 1 - popup.newer * 0.18)
        Behavior on y { enabled: popup.newer > 0; NumberAnimation { duration: Theme.open; easing.type: Easing.OutCubic } }

        Picture { id: icon; width: 24; height: 24 }
        GameLabel {
            id: body
            font { pixelSize: Theme.textHeading; bold: true }
            style: Text.Outline
            styleColor: Theme.night
            wrapMode: Text.NoWrap
        }
    }
}
