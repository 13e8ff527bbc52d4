import QtQuick
import Game

// Packs of soulstones for money, and what became of earlier purchases.
GamePage {
    id: page
    required property ControllerTown town
    objectName: "soulstonePanel"
    title: L.s("LB-Town-Soulstones")
    onClosed: page.town.OpenMenu()
    buttons: [
        GameButton {
            objectName: "history"
            small: true
            text: L.s("LB-Stones-History")
            onClicked: shop.OnClickOpenHistory()
        },
        GameButton {
            objectName: "receive"
            small: true
            text: L.s("LB-Stones-Receive")
            onClicked: shop.OnClickReceiveStones()
        },
        GameButton {
            objectName: "sequel"
            small: true
            text: L.s("LB-Stones-Sequel")
            onClicked: shop.OpenTransferCV2()
        }
    ]

    component Pack: GameRow {
        id: pack
        required property StonePurchaseManager seller
        readonly property alias row: row
        visible: false
        width: parent.width
        height: 58
        onClicked: pack.seller.OnClickStartPurchase(row)
        GridPurchaseStoneRow { id: row; lblBody: body; lblAmount: amount }
        Picture {
            x: 10
            width: 40
            height: width
            anchors.verticalCenter: parent.verticalCenter
            icon: "cur_soulstone"
        }
        GameLabel {
            id: body
            x: 60
            width: amount.x - x - Theme.gap
            height: pack.height - Theme.gap
            anchors.verticalCenter: parent.verticalCenter
            verticalAlignment: Text.AlignVCenter
            fontSizeMode: Text.Fit
            minimumPixelSize: Theme.textTiny
        }
        GameLabel {
            id: amount
            anchors { right: parent.right; rightMargin: 12; verticalCenter: parent.verticalCenter }
            color: Theme.wisp
            font { pixelSize: Theme.textHeading; bold: true }
        }
    }

    StonePurchaseManager {
        id: shop
        storeButtons: [pack1.row, pack2.row, pack3.row, pack4.row, pack5.row, pack6.row, pack7.row]
        goRestoreTempPurchase: waiting
        lblBuyCanRemoveAds: noAds
    }
    GameList {
        anchors.fill: parent
        Column {
            id: packs
            width: parent.width
            spacing: 6

            Row {
                id: waiting
                spacing: Theme.gap
                GameLabel {
                    width: packs.width - resend.width - Theme.gap
                    anchors.verticalCenter: parent.verticalCenter
                    color: Theme.ember
                    text: L.s("LB-Stones-Waiting")
                }
                GameButton {
                    id: resend
                    objectName: "resend"
                    kind: GameButton.Primary
                    text: L.s("LB-Stones-Resend")
                    onClicked: shop.OnClickResendTempPurchase()
                }
            }
            GameLabel {
                id: noAds
                width: packs.width
                color: Theme.ash
                font.pixelSize: Theme.textSmall
                text: L.s("LB-Stones-NoAds")
            }
            Pack { id: pack1; seller: shop }
            Pack { id: pack2; seller: shop }
            Pack { id: pack3; seller: shop }
            Pack { id: pack4; seller: shop }
            Pack { id: pack5; seller: shop }
            Pack { id: pack6; seller: shop }
            Pack { id: pack7; seller: shop }
        }
    }
}
