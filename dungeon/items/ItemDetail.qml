pragma ComponentBehavior: Bound
import QtQuick
import Game

// An item: its icon, what it is here, its slot, and its effects.
Item {
    id: view
    readonly property alias detail: detail
    property string title
    property bool outgoing: false
    property bool slotted: true              // false for a mere list of effects
    property int slotNumber: detail.slot
    readonly property string slot: slotted ? L.s("LB-Slot-" + slotNumber) : ""

    EquipDetailManager { id: detail; imgIcon: icon; rows: list }
    GridParamRowManager {
        id: list
        gridList: effects
        scrollForInit: page
        rowPrefab: Component { ParamRow { outgoing: view.outgoing } }
    }

    Picture { anchors.fill: parent; texture: "frame_card"; border: 8; color: Theme.slate }
    Picture { id: icon; x: 10; y: 8; width: 40; height: width }
    GameLabel {
        x: 54
        y: 8
        height: icon.height
        verticalAlignment: Text.AlignVCenter
        text: view.title && view.slot ? `<color=#EDC>${view.title}</color>\n${view.slot}` : view.title + view.slot
        width: parent.width - x - 4
        color: Theme.ash
        font { pixelSize: Theme.textSmall; bold: true }
        wrapMode: Text.NoWrap
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: Theme.textTiny
    }
    GameList {
        id: page
        x: 10
        y: view.slotted ? 54 : Theme.gap
        width: parent.width - x - 4
        height: parent.height - y - 8
        Column { id: effects; width: page.width - 8 }
    }
}
