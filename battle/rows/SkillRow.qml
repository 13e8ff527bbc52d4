import QtQuick
import Game

// A skill for the thumb: what it is, what it does, how long it still rests.
GameRow {
    id: row
    readonly property alias skill: skill
    readonly property bool resting: cooldown.text
    property bool offered: false             // tells how long it would rest
    width: parent ? parent.width : 0
    implicitHeight: 58
    tint: chosen ? Theme.iron : resting ? Theme.stone : Theme.slate

    // "Damage (Pow:100/ Hit:95/STR)" as words with bright numbers; a power that the words name already is left out.
    function spelt(line: string): string {
        const bright = number => `<color=#EDC><b>${number}</b></color>`
        const formula = /^(.*?) *(?:\((?=Pow:| Hit:|<)(?:Pow:([\d.]+)\/?)?(?: Hit:([\d.]+)\/?)?(.*)\))?$/
        const [, lead, power, hit, by] = formula.exec(line)
        const parts = [lead.replace(/\b1 turns/, "1 turn")]
        const isShare = power && />%/.test(by)
        if (isShare) parts.push(bright(power) + by)
        else if (power && !lead.endsWith(power)) parts.push(L.s("WORD_POWER") + " " + bright(power))
        if (by && !isShare) parts.push(by)
        if (hit) parts.push(L.s("LB-Skill-Hit") + " " + bright(hit))
        return parts.join(",  ")
    }

    GridUsableSkillRow {
        id: skill
        lblName: name
        imgIcon: icon
        lblCooldown: cooldown
        lblOption: letters
        lblEffect: formulas
    }
    Label { id: letters; visible: false }
    Label { id: formulas; visible: false }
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
        font { pixelSize: effect.lineCount > 1 ? Theme.textBody : Theme.textLarge; bold: true }
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 13
        wrapMode: Text.NoWrap
        elide: Text.ElideRight
    }
    GameLabel {
        id: marks
        x: effect.x + effect.width - width
        y: name.y + 4
        text: letters.text.replace(/>([TCBF])</g, (all, letter) => "> " + L.s("LB-Skill-Mark-" + letter) + "<")
        font { pixelSize: Theme.textSmall; bold: true }
        wrapMode: Text.NoWrap
    }
    GameLabel {
        id: effect
        objectName: "excerpt"                // two lines; the skill's card has them all
        x: 58
        y: effect.lineCount > 1 ? 21 : 31
        width: row.width - x - 46            // the cooldown's column stays free
        text: formulas.text.split("\n").map(row.spelt).join("\n")
        color: Theme.ash
        opacity: row.resting ? 0.6 : 1
        font.pixelSize: Theme.textSmall
        lineHeight: 0.8
        maximumLineCount: 2
        elide: Text.ElideRight
    }
    Label { id: cooldown; visible: false }
    Column {
        visible: row.resting || row.offered
        x: row.width - width - 4
        width: 40
        anchors.verticalCenter: parent.verticalCenter
        spacing: -2
        Picture { width: parent.width; height: 16; icon: "ui_time"; color: Theme.ash }
        GameLabel {
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
            text: row.offered ? skill.fullCooldown : cooldown.text
            color: Theme.frost
            font { pixelSize: Theme.textHeading; bold: true }
            fontSizeMode: Text.HorizontalFit
            wrapMode: Text.NoWrap
        }
    }
}
