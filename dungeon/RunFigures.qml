pragma ComponentBehavior: Bound
import QtQuick
import Game

// The figures of a run in two columns, each a name and its value.
Grid {
    id: figures
    property var values: []
    property var shown: []
    readonly property var fought: [
        "ROOMNUM", "DAMAGETOTAL", "DAMAGEMAX", "HITNUM", "TAKEHITNUM", "USESKILLNUM", "USEDSKILLNUM", "BUFFNUM",
        "DEBUFFNUM", "TAKEDEBUFFNUM", "MISSNUM", "PARRYNUM"
    ]
    readonly property var met: [
        "KILLTOTAL", "KILLBOSS", "KILLCONQUEST", "KILLDISASTER", "KILLPCORPSE", "PICKTOTAL", "PICKITEM", "PICKSKILL",
        "PICKEVENT", "PICKLEGEND", "AVOIDNUM", "RESISTNUM"
    ]
    function read(facts: RunFacts) {
        shown = fought.concat(met.filter(statistic => statistic !== "KILLPCORPSE" || facts.CountsWanderers()))
        values = shown.map(statistic => facts.Figure(statistic))
    }
    function of(statistic: string): string { return values[shown.indexOf(statistic)] ?? "" }
    rows: fought.length
    flow: Grid.TopToBottom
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
