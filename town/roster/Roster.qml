import QtQuick
import Game

// The player's adventurers, one below the other.
GameList {
    id: list
    objectName: "roster"
    readonly property alias manager: manager
    readonly property alias rowsHeight: rows.height

    SelectCharaListManager { id: manager; gridList: rows; scrollForInit: list; rowPrefab: Component { RosterRow { } } }
    Column { id: rows; width: list.width; spacing: 6 }
}
