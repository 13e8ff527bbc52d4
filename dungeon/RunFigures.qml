pragma ComponentBehavior: Bound
import QtQuick
import Game

// The figures of a run in two columns, each a name and its value.
Grid {
    id: figures
    property var values: []
    readonly property var statistics: [
        "ROOMNUM", "KILLTOTAL", "DAMAGETOTAL", "KILLBOSS", "DAMAGEMAX", "KILLCONQUEST", "HITNUM", "KILLDISASTER",
        "TAKEHITNUM", "KILLPCORPSE", "USESKILLNUM", "PICKTOTAL", "USEDSKILLNUM", "PICKITEM", "BUFFNUM", "PICKSKILL",
        "DEBUFFNUM", "PICKEVENT", "TAKEDEBUFFNUM", "PICKLEGEND", "MISSNUM", "AVOIDNUM", "PARRYNUM", "RESISTNUM"
    ]
    property var shown: []
    function read(facts: RunFacts) {
        shown = statistics.filter(statistic => statistic !== "KILLPCORPSE" || facts.CountsWanderers())
        values = shown.map(statistic => facts.Figure(statistic))
    }
    columns: 2
    columnSpacing: 3 * Theme.gap

    Repeater {
        model: figures.values.length
        Item {
            id: figure
            required property int index
            width: (figures.width - figures.columnSpacing) / 2
            height: 20
            GameLabel {
                width: value.x - 4
                anchors.baseline: value.baseline
                color: Theme.ash
                font.pixelSize: Theme.textSmall
                wrapMode: Text.NoWrap
                elide: Text.ElideRight
                text: L.s("LB-Figure-" + figures.shown[figure.index])
            }
            GameLabel {
                id: value
                objectName: figures.shown[figure.index]
                anchors.right: parent.right
                color: text === "0" ? Theme.dust : Theme.gold
                font.bold: true
                text: figures.values[figure.index]
            }
        }
    }
}
