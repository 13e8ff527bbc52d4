import QtQuick
import Game

// A skill for the thumb: what it is, what it does, how long it still rests.
GameRow {
    id: row
    readonly property alias skill: skill
    readonly property bool resting: cooldown.text
    width: parent ? parent.width : 0
    implicitHeight: 58
    tint: chosen ? Theme.iron : resting ? Theme.stone : Theme.slate

    GridUsableSkillRow { id: skill; lblName: name; imgIcon: icon; lblCooldown: cooldown; lblOption: marks; lblEffect: effect }
    chosen: skill.chosen

    Picture {
        id: icon
        x: 6
        width: 44
        height: width
        anchors.verticalCenter: parent.verticalCenter
        opacity: row.resting ? 0.45 : 1
    }
    GameLabel {
        id: name
        x: 58
        y: !effect.text ? 16 : effect.lineCount > 1 ? 0 : 6
        width: marks.x - x - 4
        color: row.resting ? Theme.dust : Theme.bone
        font { pixelSize: 18; bold: true }
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 13
        wrapMode: Text.NoWrap
        elide: Text.ElideRight
    }
    GameLabel {
        id: marks
        x: row.width - width - (row.resting ? 72 : 10)
        y: 8
        font { pixelSize: Theme.textSmall; bold: true }
        wrapMode: Text.NoWrap
    }
    GameLabel {
        id: effect
        objectName: "excerpt"                // two lines; the skill's card has them all
        x: 58
        y: effect.lineCount > 1 ? 22 : 31
        width: row.width - x - (row.resting ? 72 : 10)
        color: Theme.ash
        opacity: row.resting ? 0.6 : 1
        font.pixelSize: Theme.textSmall
        lineHeight: 0.85
        maximumLineCount: 2
        elide: Text.ElideRight
    }
    Picture {
        visible: row.resting
        x: cooldown.x - width - 4
        width: 18
        height: width
        anchors.verticalCenter: parent.verticalCenter
        icon: "ui_time"
        color: Theme.dust
    }
    GameLabel {
        id: cooldown
        x: row.width - width - 12
        anchors.verticalCenter: parent.verticalCenter
        color: Theme.frost
        font { pixelSize: 26; bold: true }
    }
}
