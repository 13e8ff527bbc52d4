pragma ComponentBehavior: Bound
import QtQuick
import Game

// A worn item on a wide card: its icon over the name of its slot, its effects beside them in two columns.
Item {
    id: view
    readonly property alias detail: detail
    property int slot: -1                    // none for a mere list of effects

    EquipDetailManager { id: detail; imgIcon: icon; rows: list }
    GridParamRowManager {
        id: list
        gridList: effects
        scrollForInit: page
        rowPrefab: Component { ParamRow { width: effects.width / 2 } }
    }

    Picture { anchors.fill: parent; texture: "frame_card"; border: 8; color: Theme.slate }
    Column {
        id: head
        visible: view.slot >= 0
        width: visible ? 84 : Theme.gap
        anchors.verticalCenter: parent.verticalCenter
        Picture { id: icon; width: parent.width; height: Theme.icon }
        GameLabel {
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
            text: head.visible ? L.s("LB-Slot-" + view.slot) : ""
            color: Theme.ash
            font { pixelSize: Theme.textSmall; bold: true }
        }
    }
    GameList {
        id: page
        x: head.width
        y: head.visible ? (view.height - height) / 2 : 6
        width: view.width - x - 6
        height: head.visible ? Math.min(view.height - 12, Math.max(30, effects.height)) : view.height - 12
        Grid { id: effects; width: page.width - 4; columns: 2 }
        EmptyListNote { parent: page; visible: effects.children.length === 0 }
    }
}
