import QtQuick
import Game

// The merchant's five items. One is chosen, and compared with what is worn.
OfferFrame {
    id: view
    figure: "figure_merchant"
    goodsHeight: 380                         // the same for all wares, so that they stay under the finger
    answers: [                               // none of them golden: the price is for the player to weigh
        GameButton {
            objectName: "leaveShop"
            text: L.s("LB-Shop-Leave")
            onClicked: shop.OnClickCancel()
        },
        GameButton {
            objectName: "buyItem"
            text: L.s(shop.affordable ? "LB-Offer-Buy" : "LB-Offer-TooDear").replace("{0}", shop.price)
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
    }
    GridEquipShopItems { id: lineup; shop: shop; gridList: items; rowPrefab: Component { ShopItem { } } }

    Row { id: items; width: parent.width; height: 96; spacing: 6 }
    ItemPair { id: pair; anchors { fill: parent; topMargin: items.height + Theme.gap } }
}
