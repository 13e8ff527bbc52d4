import QtQuick
import Game

// What all offers share: who makes it, what they say, the goods, and the answers under the thumb.
Item {
    id: frame
    readonly property alias picture: picture
    readonly property alias body: body
    property string figure: picture.texture
    property string giver                    // stands in place of a portrait; over remains that is left as a ghost
    property real goodsHeight: 240
    property alias extra: extra.data         // a button above the answers
    property alias answers: answers.data
    default property alias goods: goods.data
    readonly property string shown: giver && !figure.startsWith("figure_") ? giver : figure

    data: [
        Picture { id: picture; visible: false },
        Item {
            y: slab.y - height + 10
            width: frame.width
            height: Math.min(300, slab.y + 16)
            Picture {
                visible: frame.shown.startsWith("figure_remains")
                x: parent.width / 2 + parent.height / 5
                width: parent.height / 2
                height: parent.height * 0.6
                texture: frame.figure
                color: Theme.wisp
                opacity: 0.4
            }
            Picture { anchors.fill: parent; texture: frame.shown }
        },
        GamePanel {
            id: slab
            anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: Theme.margin }
            height: Math.min(frame.height - 70, body.height + frame.goodsHeight + buttons.height + 44)

            GameLabel { id: body; x: 18; y: Theme.margin; width: parent.width - 2 * x }
            Item {
                id: goods
                anchors { left: buttons.left; right: buttons.right; top: body.bottom; bottom: buttons.top }
                anchors { topMargin: Theme.gap; bottomMargin: Theme.gap }
            }
            Column {
                id: buttons
                anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: Theme.margin }
                spacing: Theme.gap
                Column { id: extra; width: parent.width }
                GameButtonRow { id: answers; buttonHeight: Theme.touchLarge }
            }
        }
    ]
}
