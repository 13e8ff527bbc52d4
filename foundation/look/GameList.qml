import QtQuick
import Game

// A window on a column of rows, with a thin bar that shows where it stands. Where all fit, nothing pulls at them: a tap
// that rolls a little stays a tap.
ScrollView {
    id: list
    property alias end: bar.end
    interactive: contentHeight > height
    GameScrollBar { id: bar; parent: list; view: list }
}
