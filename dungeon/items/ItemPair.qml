pragma ComponentBehavior: Bound
import QtQuick
import Game

// The worn item beside the one that would take its place. An effect of both stands on one line, others fill the gaps.
Item {
    id: pair
    readonly property alias worn: worn.detail
    readonly property alias offer: offer.detail
    readonly property string slot: L.s("LB-Slot-" + offer.detail.slot)
    property bool wanted                     // by a mission
    // Above 0 where the offer only gains, below 0 where it only loses, a legend for example: the rest is for the player
    // to weigh.
    readonly property int gain: {
        const shows = changes => lines.some(line => line.some(row => changes.includes(row?.change)))
        const loses = shows(["worse", "lost"]) || worn.detail.isLegend && !offer.detail.isLegend
        return (wanted || shows(["better", "gained"])) - loses
    }
    readonly property int lineHeight: 30
    // [worn row, offered row] for each line, either may be missing; the names of the items come first
    readonly property var lines: {
        const rowsOf = side => Array.from(side.rows.children).map(row => row as ParamRow).filter(row => row?.words)
        const left = rowsOf(worn), found = left.filter(row => row.key).map(row => [row, null])
        const right = rowsOf(offer), names = [left, right].map(rows => rows.find(row => !row.key))
        const added = right.filter(row => row.key).filter(row => {
            const twin = found.find(line => !line[1] && line[0].key === row.key)
            if (twin) twin[1] = row
            return !twin
        })
        for (const row of added) {
            const free = found.find(line => !line[1])
            if (free) free[1] = row
            else found.push([null, row])
        }
        return names.some(name => name) ? [names].concat(found) : found
    }
    implicitHeight: page.y + Math.max(4, lines.length) * lineHeight + Theme.gap + hint.height

    component Side: Item {
        id: side
        readonly property alias detail: detail
        readonly property alias rows: rows
        property alias title: title.text
        property alias tint: ground.color
        property bool outgoing
        width: (pair.width - Theme.gap) / 2
        height: hint.y - 2

        EquipDetailManager { id: detail; imgIcon: icon; rows: list }
        GridParamRowManager {
            id: list
            gridList: rows
            scrollForInit: page
            rowPrefab: Component {
                ParamRow {
                    id: row
                    outgoing: side.outgoing
                    opacity: words ? 1 : 0           // `visible` is the panel's
                    font { pixelSize: key ? Theme.textBody : Theme.textLarge; weight: key ? Font.Medium : Font.Bold }
                    transform: Translate { y: pair.lineHeight * pair.lines.findIndex(line => line.includes(row)) }
                }
            }
        }
        Picture { id: ground; anchors.fill: parent; texture: "frame_card"; border: 8 }
        Rectangle {                                  // the treasure's glow ends above the effects
            visible: detail.isLegend
            anchors.fill: parent
            radius: Theme.radius
            border { width: 2; color: Theme.gold }
            gradient: Gradient {
                GradientStop { position: 0; color: Qt.alpha(Theme.gold, 0.35) }
                GradientStop { position: Math.min(1, 84 / side.height); color: Qt.alpha(Theme.gold, 0) }
            }
        }
        Picture { id: icon; x: 6; y: 6; width: 42; height: width }
        GameLabel { id: title; x: 54; y: 5; font.bold: true }
        GameLabel {
            x: 54
            y: 27
            color: detail.isLegend ? Theme.bone : Theme.ash
            font.pixelSize: Theme.textSmall
            text: pair.slot
        }
        Item { id: rows; parent: table; x: side.x + 4; width: side.width - 8; height: table.height }
    }

    Side { id: worn; objectName: "worn"; title: L.s("LB-Offer-Now"); tint: Qt.darker(Theme.slate, 1.2); outgoing: true }
    Side { id: offer; objectName: "offer"; x: worn.width + Theme.gap; title: L.s("LB-Offer-New"); tint: Theme.slate }
    GameList {
        id: page
        y: 52
        width: parent.width
        height: worn.height - y - 4
        Item { id: table; objectName: "comparison"; width: page.width; height: pair.lines.length * pair.lineHeight }
    }
    GameLabel {
        id: hint
        anchors { bottom: parent.bottom; bottomMargin: -4; horizontalCenter: parent.horizontalCenter }
        color: Theme.ash
        font.pixelSize: Theme.textSmall
        text: L.s("LB-Offer-TapLine")
    }
}
