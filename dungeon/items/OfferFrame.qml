import QtQuick
import Game

// What all offers share: who makes it, what they say, the goods, and the answers under the thumb.
Item {
    id: frame
    readonly property alias picture: picture
    readonly property alias body: body
    property string figure: picture.texture  // an adventurer's portrait is drawn as a corpse
    property alias extra: extra.data         // a button above the answers
    property alias answers: answers.data
    default property alias goods: goods.data
    readonly property bool isAlive: figure.startsWith("figure_")

    data: [
        Picture { id: picture; visible: false },
        Item {
            width: frame.width
            height: Math.max(90, slab.y - 4)
            Picture { visible: frame.isAlive; anchors.fill: parent; texture: frame.figure }
            Picture {
                visible: !frame.isAlive
                anchors { centerIn: parent; horizontalCenterOffset: 70 }
                width: 200
                height: parent.height
                texture: "figure_remains"
            }
            Picture {
                visible: !frame.isAlive
                anchors { centerIn: parent; horizontalCenterOffset: -50; verticalCenterOffset: parent.height / 5 }
                width: parent.height * 0.8
                height: parent.height
                rotation: -80
                texture: frame.figure
                color: Qt.darker(Theme.steel, 1.3)
            }
        },
        GamePanel {
            id: slab
            anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: Theme.margin }
            height: 480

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
