import QtQuick
import Game

// A thing that the adventurer has found.
Item {
    id: view
    readonly property alias title: title
    readonly property alias icon: icon
    readonly property alias name: name
    readonly property alias costHeader: costHeader
    readonly property alias cost: cost
    readonly property alias body: body
    signal answered

    GamePanel {
        anchors { left: parent.left; right: parent.right; verticalCenter: parent.verticalCenter; margins: Theme.margin }
        height: content.height + 44

        Column {
            id: content
            x: 24
            y: 22
            width: parent.width - 2 * x
            spacing: 14
            GameHeading { id: title; width: parent.width; horizontalAlignment: Text.AlignHCenter }
            Picture { id: icon; width: 96; height: width; anchors.horizontalCenter: parent.horizontalCenter }
            GameLabel {
                id: name
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
                font { pixelSize: 20; bold: true }
            }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                spacing: Theme.gap
                visible: cost.text
                GameLabel { id: costHeader; color: Theme.ash; wrapMode: Text.NoWrap }
                GameLabel { id: cost; wrapMode: Text.NoWrap }
            }
            GameLabel { id: body; width: parent.width; lineHeight: 1.2 }
            GameButton {
                objectName: "gainedClose"
                width: parent.width
                implicitHeight: Theme.touchLarge
                kind: GameButton.Primary
                text: L.s("WORD_CLOSE")
                onClicked: view.answered()
            }
        }
    }
}
