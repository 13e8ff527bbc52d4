import QtQuick
import Game

// One of the merchant's items with its price; the chosen one can't be pressed.
Button {
    id: row
    width: parent ? (parent.width - 4 * 6) / 5 : 0
    height: 76

    RowEquipShopItem { btnThis: row; imgIcon: icon; lblNumber: number; lblPrice: price }
    Picture {
        anchors.fill: parent
        texture: "frame_card"
        border: 8
        color: row.interactable ? Theme.slate : Theme.leather
    }
    Rectangle {
        visible: !row.interactable
        anchors.fill: parent
        radius: Theme.radius
        color: "transparent"
        border { width: 2; color: Theme.ember }
    }
    Picture { id: icon; y: 6; anchors.horizontalCenter: parent.horizontalCenter; width: 44; height: width }
    GameLabel { id: number; x: 5; y: 2; color: Theme.ash; font.pixelSize: Theme.textTiny }
    Row {
        y: 52
        anchors.horizontalCenter: parent.horizontalCenter
        spacing: 2
        Picture { width: 18; height: 18; icon: "cur_soulstone" }
        GameLabel { id: price; font { pixelSize: Theme.textSmall; bold: true } }
    }
}
