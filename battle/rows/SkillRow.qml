pragma ComponentBehavior: Bound
import QtQuick
import Game

// A skill for the thumb: what it is, what it does, how long it still rests. It is as high as its words need.
GameRow {
    id: row
    readonly property alias skill: skill
    readonly property bool resting: cooldown.text
    property bool offered: false             // tells how long it would rest, and what its mod does
    objectName: resting ? "resting" : "ready"
    width: parent ? parent.width : 0
    implicitHeight: Math.max(58, words.height + 8)
    tint: chosen ? Theme.iron : resting ? Theme.stone : Theme.slate

    GridUsableSkillRow { id: skill; lblName: name; imgIcon: icon; lblCooldown: cooldown; lblEffect: effect }
    chosen: skill.chosen

    Picture {
        id: icon
        x: 6
        width: 44
        height: width
        anchors.verticalCenter: parent.verticalCenter
        opacity: row.resting ? 0.45 : 1
    }
    Item {
        id: words
        x: 58
        y: Math.round((row.height - height) / 2) - 2
        width: row.width - x - 42            // the cooldown's column stays free
        height: mod.y + (mod.text ? mod.height : 0)

        GameLabel {
            id: name
            width: marks.x - 4
            height: 22
            verticalAlignment: Text.AlignVCenter
            color: row.resting ? Theme.ash : Theme.bone
            font { pixelSize: effect.lineCount > 1 ? Theme.textBody : Theme.textLarge; bold: true }
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: Theme.textTiny
            wrapMode: Text.NoWrap
            elide: Text.ElideRight
        }
        Row {
            id: marks
            x: parent.width - width
            y: 1
            spacing: 6
            Repeater {
                model: skill.signs
                SkillMark {
                    required property string modelData
                    sign: modelData
                    named: skill.signs.length === 1
                }
            }
        }
        Line {
            id: effect
            objectName: "deeds"
            y: lineCount > 1 || mod.text ? 20 : 24
            color: Qt.tint(Theme.ash, Qt.alpha(Theme.bone, 0.35))
            opacity: row.resting ? 0.6 : 1
        }
        Line { id: mod; y: effect.y + effect.height; color: Theme.gold; text: row.offered ? skill.modWords : "" }
    }
    Column {
        visible: row.resting || row.offered
        x: row.width - width - 2
        width: 40
        anchors.verticalCenter: parent.verticalCenter
        spacing: -2
        Picture { width: parent.width; height: 18; icon: "ui_time"; color: Theme.frost }
        Turns { id: cooldown; visible: !row.offered }
        Turns { objectName: "fullCooldown"; visible: row.offered; text: row.offered ? skill.fullCooldown : "" }
    }

    component Line: GameLabel {
        width: parent.width
        font.pixelSize: Theme.textSmall
        lineHeightMode: Text.FixedHeight
        lineHeight: 15
    }
    component Turns: GameLabel {
        width: parent.width
        horizontalAlignment: Text.AlignHCenter
        color: Theme.frost
        font { pixelSize: Theme.textHeading; bold: true }
        fontSizeMode: Text.HorizontalFit
        wrapMode: Text.NoWrap
    }
}
