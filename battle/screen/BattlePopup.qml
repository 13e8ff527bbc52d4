import QtQuick
import Game

// What just happened to a fighter, on a dark ground. Blows are large; older lines make room.
Rectangle {
    id: popup
    property int newer: 0                    // lines that came after it
    property var next: null                     // the first of them
    readonly property bool sideways: (parent as BattlePopups)?.sideways ?? false
    readonly property real room: (parent?.x ?? 400) - ((parent as BattlePopups)?.edge ?? 0) - Theme.gap
    readonly property bool isBlocked: /^(<[^>]*>)?-0</.test(body.text)
    readonly property bool isBlow: !isBlocked && /^(<[^>]*>)?[-+]\d+</.test(body.text)
    readonly property real placeX: (next && sideways ? next.placeX - 2 : 0) - width
    readonly property real placeY: (next && !sideways ? next.placeY - 2 : 0) - height
    transform: Translate { x: popup.placeX; y: popup.placeY }    // its own x and y are reset when it is spawned
    width: line.width + 2 * Theme.gap
    height: isBlow ? 38 : 30
    radius: Theme.radius
    color: Theme.night
    opacity: newer > 2 || -placeX > room ? 0 : 1
    onVisibleChanged: if (visible) coming.restart()
    GridPopupRow { lblBody: body; imgIcon: icon; autoDeleteTime: 1.8 }

    component Words: GameLabel {
        anchors.verticalCenter: parent.verticalCenter
        font { pixelSize: Theme.textLarge; bold: true }
        wrapMode: Text.NoWrap
    }
    NumberAnimation {
        id: coming
        target: popup
        property: "scale"
        from: 1.4
        to: 1
        duration: Theme.open
        easing.type: Easing.OutCubic
    }
    Row {
        id: line
        anchors.centerIn: parent
        height: 26
        spacing: 4

        Picture { id: icon; width: 26; height: 26 }
        Picture { visible: popup.isBlocked; width: 26; height: 26; icon: "state_surrounded_shield_steel" }
        Words { visible: popup.isBlocked; color: Theme.steel; text: L.s("LB-Battle-Blocked") }
        Item {
            visible: !popup.isBlocked
            width: body.width
            height: parent.height
            Words {
                id: body
                width: Math.min(implicitWidth, popup.room - 5 * Theme.gap)
                height: parent.height
                verticalAlignment: Text.AlignVCenter
                font.pixelSize: popup.isBlow ? Theme.textTitle : Theme.textLarge
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: Theme.textTiny
                elide: Text.ElideRight
            }
        }
    }
}
