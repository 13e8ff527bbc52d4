pragma ComponentBehavior: Bound
import QtQuick
import Game

// A bank of mist that drifts by without an end.
Item {
    id: bank
    property color color: Theme.bone
    property real drift: 0                       // in widths of itself
    width: parent.width
    height: 110
    clip: true

    Row {
        x: -Math.round(bank.drift % 1 * bank.width)
        Repeater {
            model: 2
            Picture {
                width: bank.width
                height: bank.height
                texture: "frame_mist"
                fill: Picture.Stretch
                color: bank.color
            }
        }
    }
}
