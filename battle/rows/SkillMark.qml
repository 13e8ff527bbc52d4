import QtQuick
import Game

// What is special about a skill: an icon, and its word where there is room.
Row {
    id: mark
    required property string sign
    property bool named
    readonly property var look: ({
        "T": ["ui_free_action", Theme.frost], "C": ["ui_one_use", Theme.blood, Theme.wound],
        "B": ["ui_costs_barrier", Theme.moss], "X": ["ui_costs_barrier", Theme.blood, Theme.wound],
        "F": ["ui_opener", Theme.ember],
        "▲": ["ui_up", Theme.moss], "▼": ["ui_down", Theme.blood, Theme.wound]
    })[sign]
    spacing: 2

    Picture { width: 20; height: 20; icon: mark.look[0]; color: mark.look[1] }
    GameLabel {
        objectName: "word"
        visible: mark.named
        anchors.verticalCenter: parent.verticalCenter
        text: L.s("LB-Skill-Mark-" + ({"▲": "Up", "▼": "Down"}[mark.sign] ?? mark.sign))  // no key can hold an arrow
        color: mark.look[2] ?? mark.look[1]
        font { pixelSize: Theme.textSmall; bold: true }
        wrapMode: Text.NoWrap
    }
}
