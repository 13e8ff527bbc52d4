import QtQuick
import Game

// What just happened to a fighter, on a dark ground. Blows are large, and leap from the figure; older lines make room.
Rectangle {
    id: popup
    property int newer: 0                    // lines that came after it
    property var next: null                     // the first of them
    readonly property BattlePopups lane: parent as BattlePopups
    readonly property bool sideways: lane?.sideways ?? false
    readonly property real room: (lane?.x ?? 400) - (lane?.edge ?? 0) - Theme.gap
    readonly property bool isBlocked: /^(<[^>]*>)?-0</.test(body.text)
    readonly property real amount: Number(/^(?:<[^>]*>)?([-+]\d+)</.exec(body.text)?.[1] ?? 0)
    readonly property real weight: lane?.life ? Math.min(Math.abs(amount) / lane.life, 1) : 0
    readonly property bool isBlow: weight > 0.04
    readonly property real figure: lane?.figure ?? 0
    property real fresh: 0                      // 1: it has just appeared
    readonly property real away: isBlow && amount < 0 && figure ? fresh * (2 - fresh) : 0     // 1: still at the figure
    readonly property real placeX: (next && sideways ? next.placeX - Theme.gap / 2 : 0) - width
    readonly property real placeY: (next && !sideways ? next.placeY - 2 : 0) - height
    readonly property real pushed: next ? next.pushed + (next.scale - 1) * (sideways ? next.width : next.height) : 0
    transform: Translate {                      // its own x and y are reset when it is spawned
        x: popup.placeX - (popup.sideways ? popup.pushed : popup.away * (popup.placeX + popup.width / 2 - popup.figure))
        y: popup.placeY - (popup.sideways ? 0 : popup.pushed)
    }
    transformOrigin: sideways ? Item.Right : Item.BottomRight     // what lies beyond stays free
    scale: 1 + (away ? (0.4 + 0.6 * weight) * away : isBlow ? 0.3 * fresh : 0)
    width: line.width + 2 * Theme.gap
    height: isBlow ? 38 : 30
    radius: Theme.radius
    color: Qt.alpha(Theme.night, 1 - away)
    border { width: sideways ? Theme.line : 0; color: Theme.slate }      // "-7" and "-6" are two
    opacity: newer > 2 || -placeX > room ? 0 : 1
    GridPopupRow { lblBody: body; imgIcon: icon; autoDeleteTime: 1.8 }

    component Words: GameLabel {
        anchors.verticalCenter: parent.verticalCenter
        font { pixelSize: Theme.textLarge; bold: true }
        wrapMode: Text.NoWrap
        style: Text.Outline
        styleColor: Theme.night
    }
    NumberAnimation {
        running: popup.visible
        target: popup
        property: "fresh"
        from: 1
        to: 0
        duration: Theme.fade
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
                font.pixelSize: popup.isBlow ? Theme.textTitle : popup.amount ? Theme.textHeading : Theme.textLarge
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: Theme.textTiny
                elide: Text.ElideRight
            }
        }
    }
}
