import QtQuick
import Game

// A skill for the thumb: what it is, what it does, how long it still rests.
GameRow {
    id: row
    readonly property bool resting: cooldown.text
    width: parent ? parent.width : 0
    implicitHeight: 56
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
        y: 6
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
        x: row.width - width - (row.resting ? 60 : 10)
        y: 8
        font { pixelSize: Theme.textSmall; bold: true }
        wrapMode: Text.NoWrap
    }
    GameLabel {
        id: effect
        x: 58
        y: 31
        width: row.width - x - (row.resting ? 60 : 10)
        color: Theme.ash
        opacity: row.resting ? 0.6 : 1
        font.pixelSize: Theme.textSmall
        wrapMode: Text.NoWrap
        elide: Text.ElideRight
    }
    Item {
        visible: row.resting
        x: row.width - width - 6
        width: 50
        height: row.height
        Picture {
            anchors.centerIn: parent
            width: 38
            height: width
            icon: "ui_time"
            color: Theme.iron
        }
        GameLabel {
            id: cooldown
            anchors.centerIn: parent
            color: Theme.frost
            font { pixelSize: 24; bold: true }
            style: Text.Outline
            styleColor: Theme.night
        }
    }
}
