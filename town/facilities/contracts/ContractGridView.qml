import QtQuick
import Game

// All contracts on one page.
Item {
    id: view
    required property TownContractRoomScreen room
    readonly property alias grid: contracts
    objectName: "grid"
    visible: false
    anchors.fill: parent

    GridNewContract {
        id: contracts
        room: view.room
        btnBulkSalvage: salvage
        lblNum: page.heading
        quickFilter: search
        gridList: rows
        scrollForInit: list
        rowPrefab: Component { ContractRow { } }
    }
    GMOQuickFilter { id: search; parentGMO: rows; ipfFilter: filter; scrollForInit: list }

    GamePage {
        id: page
        onClosed: contracts.OnClickClose()
        tools: GameButton {
            objectName: "order"
            small: true
            icon: "ui_sort"
            text: L.s("LB-Contract-Order")
            onClicked: view.room.OnClickSortList()
        }
        buttons: GameButton {
            id: salvage
            objectName: "salvage"
            kind: GameButton.Danger
            text: L.s("LB-Contract-SalvageMarked")
            onClicked: contracts.OnClickBulkSalvage()
        }

        GameTextField {
            id: filter
            objectName: "filter"
            width: parent.width
            placeholder: L.s("LB-Shop-Search")
            onChanged: search.UpdateFilter()
        }
        GameList {
            id: list
            anchors { fill: parent; topMargin: filter.height + Theme.gap }
            Column { id: rows; width: list.width - Theme.gap; spacing: 4 }
        }
    }
}
