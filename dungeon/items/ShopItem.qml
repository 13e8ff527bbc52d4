import QtQuick
import Game

// One of the merchant's items; the chosen one can't be pressed.
Button {
    id: row
    width: 72
    height: 64

    RowEquipShopItem { id: item; btnThis: row; imgIcon: icon; lblNumber: number }
    Picture { anchors.fill: parent; texture: "frame_card"; border: 8; color: row.interactable ? Theme.slate : Theme.ember }
    Picture { id: icon; anchors.centerIn: parent; width: 44; height: width }
    GameLabel { id: number; x: 6; y: 2; font { pixelSize: Theme.textSmall; bold: true } }
}
