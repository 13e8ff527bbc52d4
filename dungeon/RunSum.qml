import QtQuick
import Game

// What a run is measured by: of "Floor 7" a large 7 over its word.
Column {
    id: sum
    required property string told
    property int size: 26
    readonly property string amount: told.match(/\d[\d,]*/)?.[0] ?? ""

    Item {
        width: parent.width
        height: 44
        GameLabel {
            anchors { baseline: parent.bottom; baselineOffset: -8 }
            width: parent.width
            leftPadding: Theme.gap / 2
            rightPadding: leftPadding
            horizontalAlignment: Text.AlignHCenter
            wrapMode: Text.NoWrap
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: Theme.textSmall
            color: Theme.gold
            font { pixelSize: sum.size; bold: true }
            text: sum.amount
        }
    }
    GameLabel {
        width: parent.width
        horizontalAlignment: Text.AlignHCenter
        color: Theme.ash
        font.pixelSize: Theme.textSmall
        text: sum.told.replace(sum.amount, "").trim()
    }
}
