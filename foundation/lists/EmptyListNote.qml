import QtQuick
import Game

// Stands in the place of a list's rows while there are none.
GameLabel {
    objectName: "emptyList"
    anchors.centerIn: parent
    color: Theme.ash
    text: L.s("LB-List-Empty")
}
