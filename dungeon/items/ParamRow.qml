import QtQuick
import Game

// An effect; a tap explains it. In a comparison a sign stands at its end, and its ground has the sign's colour.
PointerArea {
    id: row
    readonly property alias key: effect.key
    readonly property alias words: effect.words
    property alias font: label.font
    property bool outgoing: false            // of the item that would be given up: only what is lost has a sign
    readonly property string change: outgoing && effect.change !== "lost" ? "" : effect.change
    readonly property var sign: ({
        better: ["ui_up", Theme.moss], worse: ["ui_down", Theme.blood, Theme.wound],
        gained: ["ui_plus", Theme.moss], lost: ["ui_cross", Theme.blood, Theme.wound]
    })[change] ?? ["", Theme.bone]
    objectName: "effect"
    width: parent ? parent.width : 0
    implicitHeight: 30

    GridParamRow { id: effect }
    Rectangle {
        visible: row.sign[0]
        anchors { fill: parent; topMargin: 1; bottomMargin: 1 }
        radius: 4
        color: Qt.alpha(row.sign[1], 0.16)
    }
    Picture { id: icon; visible: effect.icon; x: 3; y: 3; width: 24; height: 24; icon: effect.icon }
    GameLabel {
        id: label
        x: icon.visible ? 32 : 4
        width: parent.width - x - (row.change ? 24 : 2)
        height: parent.height
        verticalAlignment: Text.AlignVCenter
        text: effect.words
        color: row.sign[2] ?? row.sign[1]
        fontSizeMode: Text.Fit
        minimumPixelSize: Theme.textTiny
        lineHeight: 0.85
        elide: Text.ElideRight
    }
    Picture {
        x: parent.width - 21
        y: 7
        width: 16
        height: 16
        icon: row.sign[0]
        color: row.change === "better" || row.change === "worse" ? row.sign[1] : "white"
    }
    GameLabel {
        visible: row.change === "same"
        x: parent.width - 19
        anchors.verticalCenter: parent.verticalCenter
        color: Theme.ash
        font.bold: true
        text: "="
    }
}
