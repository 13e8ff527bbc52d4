import QtQuick
import Game

// A box of amulets or of contracts, before it is bought.
GamePage {
    id: page
    objectName: "boxPanel"
    contentHeight: column.height + Theme.gap
    onClosed: box.OnClickClose()
    buttons: [
        GameButton { objectName: "cancel"; text: L.s("WORD_CANCEL"); onClicked: page.closed() },
        GameButton { id: buy; objectName: "buy"; kind: GameButton.Primary; onClicked: box.OnClickPurchase() }
    ]

    AmuletPurchaseManager { }
    PurchaseInGameItemManager {
        id: box
        lblTitle: page.heading
        imgBox: goods
        lblHeader: price
        lblInBtn: buy
        lblBody: body
    }
    Column {
        id: column
        width: parent.width
        spacing: 2 * Theme.gap

        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            Picture { width: 160; height: 190; texture: "figure_chest" }
            Picture { id: goods; width: 80; height: width; anchors.verticalCenter: parent.verticalCenter }
        }
        GameLabel { id: body; width: parent.width; horizontalAlignment: Text.AlignHCenter }
        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            spacing: Theme.gap
            Picture { width: Theme.iconSmall; height: width; icon: "cur_soulstone" }
            GameLabel { id: price; color: Theme.gold; font { pixelSize: Theme.textHeading; bold: true } }
        }
    }
}
