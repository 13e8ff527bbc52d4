pragma ComponentBehavior: Bound
import QtQuick
import Game

// One of the merchant's items with its price, told from the others by the icons of its effects;
// the chosen one can't be pressed.
Button {
    id: row
    width: parent ? (parent.width - 4 * 6) / 5 : 0
    height: 96

    RowEquipShopItem { id: ware; btnThis: row; imgIcon: icon; lblNumber: number; lblPrice: price }
    Picture {
        anchors.fill: parent
        texture: "frame_card"
        border: 8
        color: Theme.slate
    }
    Rectangle {
        visible: !row.interactable
        anchors.fill: parent
        radius: Theme.radius
        color: "transparent"
        border { width: 2; color: Theme.ember }
    }
    Picture { id: icon; y: 5; anchors.horizontalCenter: parent.horizontalCenter; width: 40; height: width }
    Row {
        y: 47
        anchors.horizontalCenter: parent.horizontalCenter
        spacing: -1
        Repeater {
            model: ware.effects
            Picture { required property string modelData; width: 24; height: 24; icon: modelData }
        }
    }
    GameLabel { id: number; x: 5; y: 2; color: Theme.ash; font.pixelSize: Theme.textTiny }
    Row {
        y: 72
        anchors.horizontalCenter: parent.horizontalCenter
        spacing: 2
        Picture { width: 18; height: 18; icon: "cur_soulstone" }
        GameLabel {
            id: price
            color: ware.affordable ? Theme.bone : Theme.wound
            font { pixelSize: Theme.textSmall; bold: true }
        }
    }
}
