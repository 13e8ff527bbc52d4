import QtQuick
import Game

// An item on an exchange: its icon, what it is here, and its effects.
Item {
    id: view
    readonly property alias detail: detail
    property alias title: title.text

    EquipDetailManager { id: detail; imgIcon: icon; rows: list }
    GridParamRowManager { id: list; gridList: effects; scrollForInit: page; rowPrefab: Component { ParamRow { } } }

    Picture { anchors.fill: parent; texture: "frame_card"; border: 8; color: Theme.slate }
    Picture { id: icon; x: 10; y: 8; width: 40; height: width }
    GameLabel {
        id: title
        x: 58
        y: 18
        width: parent.width - x - 8
        color: Theme.ash
        font { pixelSize: Theme.textSmall; bold: true }
        wrapMode: Text.NoWrap
        elide: Text.ElideRight
    }
    GameList {
        id: page
        x: 10
        y: 54
        width: parent.width - x - 4
        height: parent.height - y - 8
        Column { id: effects; width: page.width - 8 }
    }
}
