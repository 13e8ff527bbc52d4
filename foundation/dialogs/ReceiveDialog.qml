import QtQuick
import Game

// What was received. The scene shows the dialog, then tells it what to say.
Item {
    id: dialog
    readonly property alias manager: receiver
    function close() {
        visible = false
        receiver.OnClose()
    }

    ReceiveDialogManager { id: receiver; goAnime: anime; lblBody: body; imgIcon: icon; imgChest: chest }
    CancelOperation { onTargetAction: dialog.close() }

    GameVeil { anchors.fill: parent }
    // Questions keep to the middle. The button here lies higher than any of theirs: what was received is often followed
    // by the question whether to buy more, and a hand that taps on in one place answers only one of the two.
    GamePanel {
        x: (parent.width - width) / 2
        y: Math.min((parent.height - height) / 2, Math.max(Theme.header, parent.height / 2 + 6 - height))
        width: Math.min(parent.width - 4 * Theme.margin, 340)
        height: column.height + 44

        Column {
            id: column
            x: 24
            y: 22
            width: parent.width - 2 * x
            spacing: 16

            GameDivider { width: parent.width; text: L.s("LB-Received") }
            Item {
                id: anime
                width: parent.width
                height: 150
                Picture {
                    id: chest
                    x: (parent.width - width) / 2
                    y: -20
                    width: 160
                    height: 190
                    texture: "figure_chest"
                }
            }
            Picture {
                id: icon
                width: 72
                height: width
                anchors.horizontalCenter: parent.horizontalCenter
                Picture {
                    z: -1
                    anchors { fill: parent; margins: -48 }
                    texture: "frame_glow"
                    color: Theme.ember
                    opacity: 0.4
                }
            }
            GameLabel {
                id: body
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
                font { pixelSize: Theme.textLarge; bold: true }
            }
            GameButton {
                objectName: "take"
                width: 160
                anchors.horizontalCenter: parent.horizontalCenter
                kind: GameButton.Primary
                text: L.s("WORD_OK")
                onClicked: dialog.close()
            }
        }
    }
}
