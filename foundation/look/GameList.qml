import QtQuick
import Game

// A window on a column of rows, with a thin bar that shows where it stands.
ScrollView {
    id: list
    GameScrollBar { parent: list; view: list }
}
