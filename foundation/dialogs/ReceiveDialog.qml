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
    GamePanel {
        width: Math.min(parent.width - 4 * Theme.margin, 340)
        height: column.height + 44
        anchors.centerIn: parent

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
