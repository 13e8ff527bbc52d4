import QtQuick
import Game

// A line over a fighter. The newest stands lowest; older ones make room for it and fade. Blows are large.
Item {
    id: popup
    property int newer: 0                    // lines that came after it
    readonly property bool isBlow: /^(<[^>]*>)?[-+]\d+</.test(body.text)
    onVisibleChanged: if (visible) coming.restart()
    GridPopupRow { lblBody: body; imgIcon: icon; autoDeleteTime: 1.8 }

    NumberAnimation { id: coming; target: popup; property: "scale"; from: 1.5; to: 1; duration: Theme.open; easing.type: Easing.OutCubic }
    Row {
        x: (popup.parent as BattlePopups)?.side ? 0 : -width / 2
        y: -height - (popup.newer ? 14 + 26 * popup.newer : 0)
        scale: popup.newer && popup.isBlow ? 0.7 : 1
        transformOrigin: (popup.parent as BattlePopups)?.side ? Item.Left : Item.Center
        spacing: 4
        opacity: Math.max(0, 1 - popup.newer * 0.2)
        Behavior on y { enabled: popup.newer > 0; NumberAnimation { duration: Theme.open; easing.type: Easing.OutCubic } }

        Picture { id: icon; width: 26; height: 26 }
        GameLabel {
            id: body
            font { pixelSize: popup.isBlow ? 34 : 20; bold: true }
            style: Text.Outline
            styleColor: popup.isBlow ? Theme.bone : Theme.night      // on red enemies, too
            wrapMode: Text.NoWrap
        }
    }
}
