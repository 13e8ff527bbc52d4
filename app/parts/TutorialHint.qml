import QtQuick
import Game

// One line for a new player, until that step of the tutorial is done. Taps go through it.
Item {
    id: hint
    required property int step
    required property string textKey
    property string arrow: "ui_down"
    x: Theme.margin
    height: Theme.touchSmall

    TutorialManager { tutorialNo: hint.step; goTarget: plate }
    Rectangle {
        id: plate
        objectName: "hint" + hint.step
        visible: false
        width: hint.width
        height: hint.height
        radius: Theme.radius
        color: Theme.stone
        border { color: Theme.ember; width: Theme.line }

        Picture { x: Theme.gap; y: 10; width: 24; height: 24; icon: hint.arrow; color: Theme.ember }
        GameLabel {
            x: 24 + 2 * Theme.gap
            y: (hint.height - height) / 2
            width: hint.width - x - Theme.gap
            text: L.s(hint.textKey)
        }
    }
}
