import QtQuick
import Game

// The store's question. It says plainly that nothing is charged.
GameVeil {
    objectName: "store"
    anchors.fill: parent

    component Line: GameLabel { width: parent.width; horizontalAlignment: Text.AlignHCenter }

    HouseStore { id: store; lblProduct: product; lblPrice: price }
    CancelOperation { onTargetAction: store.Cancel() }

    GamePanel {
        width: parent.width - 2 * Theme.margin
        height: column.height + 2 * column.y
        anchors.centerIn: parent

        Column {
            id: column
            x: 20
            y: 20
            width: parent.width - 2 * x
            spacing: 12

            GameDivider { width: parent.width; text: L.s("LB-Store-Title") }
            Picture {
                width: 72
                height: width
                anchors.horizontalCenter: parent.horizontalCenter
                icon: "cur_soulstone"
            }
            Line { id: product; font.bold: true }
            Line { id: price; color: Theme.gold; font { pixelSize: Theme.textHeading; bold: true } }
            Line { color: Theme.frost; text: L.s("LB-Store-NoMoney") }
            GameButtonRow {
                GameButton { objectName: "cancel"; text: L.s("WORD_CANCEL"); onClicked: store.Cancel() }
                GameButton {
                    objectName: "pay"
                    kind: GameButton.Primary
                    text: L.s("LB-Store-Pay")
                    onClicked: store.Pay()
                }
            }
        }
    }
}
