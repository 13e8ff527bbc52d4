import QtQuick
import Game

// The merchant's five items. One is chosen, and compared with what is worn.
Item {
    id: view

    MainEquipShopScreen { id: shop; imgChara: picture; lblBody: body; grid: lineup; before: worn.detail; after: chosen.detail; lblOKBtn: buy }
    GridEquipShopItems { id: lineup; shop: shop; gridList: items; rowPrefab: Component { ShopItem { } } }

    Picture { id: picture; anchors.horizontalCenter: parent.horizontalCenter; width: 300; height: Math.max(90, slab.y - 4) }
    GamePanel {
        id: slab
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: Theme.margin }
        height: 470

        GameLabel { id: body; x: 18; y: 18; width: parent.width - 2 * x; font.pixelSize: 17 }
        Row { id: items; x: 14; y: 76; height: 64; spacing: 6 }
        Row {
            id: pair
            x: 14
            y: 148
            width: parent.width - 2 * x
            height: buttons.y - y - Theme.gap
            spacing: Theme.gap
            ItemDetail { id: worn; width: (pair.width - pair.spacing) / 2; height: pair.height; title: L.s("LB-Offer-Now") }
            ItemDetail { id: chosen; width: worn.width; height: pair.height; title: L.s("LB-Offer-New") }
        }
        Row {
            id: buttons
            x: 14
            y: parent.height - height - 14
            width: parent.width - 2 * x
            spacing: Theme.gap
            GameButton { objectName: "leaveShop"; width: (parent.width - parent.spacing) / 2; implicitHeight: 60; text: L.s("LB-Shop-Leave"); onClicked: shop.OnClickCancel() }
            GameButton { id: buy; objectName: "buyItem"; width: (parent.width - parent.spacing) / 2; implicitHeight: 60; onClicked: shop.OnClickConfirm() }
        }
    }
}
