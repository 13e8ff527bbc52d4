import QtQuick
import Game

// One line for a new player, with an arrow to what it is about. Taps go through it.
Rectangle {
    id: plate
    property string text
    property string arrow: "ui_down"
    implicitHeight: Theme.touchSmall
    radius: Theme.radius
    color: Theme.stone
    border { color: Theme.ember; width: Theme.line }

    Picture { x: Theme.gap; y: 10; width: 24; height: 24; icon: plate.arrow; color: Theme.ember }
    GameLabel {
        x: 24 + 2 * Theme.gap
        y: (plate.height - height) / 2
        width: plate.width - x - Theme.gap
        text: plate.text
    }
}
