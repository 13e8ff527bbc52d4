import QtQuick
import Game

// One item over whatever shows: its icon and its effects, each explained by a tap.
Item {
    anchors.fill: parent

    CommonItemDetailDialog { id: dialog; gmoPanel: page; detail: detail; lblName: page.heading }

    GamePage {
        id: page
        objectName: "itemPopup"
        visible: false
        contentHeight: Math.max(effects.height, icon.height) + Theme.gap
        onClosed: dialog.OnClickClose()

        EquipDetailManager { id: detail; imgIcon: icon; rows: rows }
        GridParamRowManager { id: rows; gridList: effects; scrollForInit: list; rowPrefab: Component { ParamRow { } } }

        Picture { id: icon; x: Theme.gap; width: 2 * Theme.icon; height: width }
        GameList {
            id: list
            anchors { fill: parent; leftMargin: icon.width + 2 * Theme.margin }
            Column { id: effects; width: list.width - Theme.gap }
        }
    }
}
