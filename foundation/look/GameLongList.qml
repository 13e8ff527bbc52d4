import QtQuick
import Game

// A list of any length; only what is in sight exists.
RecycledList {
    id: list
    interactive: contentHeight > height
    GameScrollBar { parent: list; view: list }
}
