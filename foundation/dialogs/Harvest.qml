pragma ComponentBehavior: Bound
import QtQuick
import Game

// Icon and amount of all that was received. They appear one after the other, and of many each one sooner.
Item {
    id: harvest
    required property var goods
    readonly property int cell: 88
    readonly property int rows: Math.ceil(goods.length / 4)
    readonly property int rowLength: Math.ceil(goods.length / rows)
    readonly property int glow: 20           // around the icons, also those of the first row
    width: parent?.width ?? 0
    height: cell * Math.min(rows, 3.35)      // the next row peeks out

    GameList {
        anchors { fill: parent; topMargin: -harvest.glow }
        Item {
            id: sheet
            width: harvest.width
            height: harvest.cell * harvest.rows + harvest.glow
            Repeater {
                model: harvest.goods
                Item {
                    id: good
                    required property var modelData
                    required property int index
                    readonly property int row: Math.floor(index / harvest.rowLength)
                    readonly property int inRow:
                        Math.min(harvest.rowLength, harvest.goods.length - row * harvest.rowLength)
                    objectName: "good"
                    x: (sheet.width - inRow * width) / 2 + index % harvest.rowLength * width
                    y: harvest.glow + row * height
                    width: 84
                    height: harvest.cell
                    scale: 0
                    SequentialAnimation {
                        running: harvest.visible
                        PauseAnimation { duration: 120 + good.index * Math.min(140, 1200 / harvest.goods.length) }
                        NumberAnimation {
                            target: good
                            property: "scale"
                            to: 1
                            duration: 260
                            easing { type: Easing.OutBack; overshoot: 2.5 }
                        }
                    }
                    Picture {
                        anchors { fill: icon; margins: -harvest.glow }
                        texture: "frame_glow"
                        color: Theme.ember
                        opacity: 0.4
                    }
                    Picture { id: icon; x: 16; width: 52; height: width; icon: good.modelData.icon }
                    GameLabel {
                        y: 54
                        width: parent.width
                        horizontalAlignment: Text.AlignHCenter
                        wrapMode: Text.NoWrap
                        fontSizeMode: Text.HorizontalFit
                        minimumPixelSize: Theme.textSmall
                        color: Theme.gold
                        font { pixelSize: Theme.textHeading; bold: true }
                        text: good.modelData.amount
                    }
                }
            }
        }
    }
}
