import QtQuick
import Game

// A page of the attic that holds one list.
GamePage {
    id: page
    readonly property alias rows: rows
    visible: false
    onClosed: page.visible = false

    GameList {
        id: list
        anchors { fill: parent; rightMargin: -Theme.gap }
        Column { id: rows; width: list.width - Theme.gap; spacing: 4 }
    }
}
