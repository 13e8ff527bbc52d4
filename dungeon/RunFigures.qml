pragma ComponentBehavior: Bound
import QtQuick
import Game

// What a run has brought, in two columns, each a name and its value.
Grid {
    id: figures
    property var values: []
    property var shown: []
    property string slain
    readonly property var all: [
        "DAMAGETOTAL", "DAMAGEMAX", "HITNUM", "TAKEHITNUM", "USESKILLNUM", "USEDSKILLNUM", "BUFFNUM", "DEBUFFNUM",
        "TAKEDEBUFFNUM", "MISSNUM", "PARRYNUM",
        "ROOMNUM", "KILLBOSS", "KILLCONQUEST", "KILLDISASTER", "KILLPCORPSE", "PICKTOTAL", "PICKITEM", "PICKSKILL",
        "PICKEVENT", "PICKLEGEND", "AVOIDNUM", "RESISTNUM"
    ]
    function read(facts: RunFacts) {
        shown = all.filter(statistic => facts.Figure(statistic) !== "0")
        values = shown.map(statistic => facts.Figure(statistic))
        slain = facts.Figure("KILLTOTAL")
    }
    rows: Math.ceil(shown.length / columns)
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
                font { pixelSize: Theme.textSmall; bold: true }
                text: figures.values[figure.index]
            }
        }
    }
}
