import QtQuick
import Game

// The merchant's five items. One is chosen, and compared with what is worn.
OfferFrame {
    id: view
    figure: "figure_merchant"
    answers: [
        GameButton { objectName: "leaveShop"; text: L.s("LB-Shop-Leave"); onClicked: shop.OnClickCancel() },
        GameButton {
            objectName: "buyItem"
            kind: GameButton.Primary
            text: L.s("LB-Offer-Buy").replace("{0}", /-(\d+)/.exec(terms.text)?.[1] ?? "")
            onClicked: shop.OnClickConfirm()
        }
    ]

    MainEquipShopScreen {
        id: shop
        imgChara: view.picture
        lblBody: view.body
        grid: lineup
        before: pair.worn
        after: pair.offer
        lblOKBtn: terms
    }
    GridEquipShopItems { id: lineup; shop: shop; gridList: items; rowPrefab: Component { ShopItem { } } }

    Button { id: terms; visible: false }
    Row { id: items; width: parent.width; height: 76; spacing: 6 }
    ItemPair { id: pair; anchors { fill: parent; topMargin: items.height + Theme.gap } }
}
