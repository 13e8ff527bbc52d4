import QtQuick
import Game

// A bank of mist that drifts by without an end.
Item {
    id: bank
    property color color: Theme.bone
    property int duration: 40000
    width: parent.width
    height: 110
    clip: true

    Row {
        NumberAnimation on x { from: 0; to: -bank.width; duration: bank.duration; loops: Animation.Infinite }
        Repeater {
            model: 2
            Picture { width: bank.width; height: bank.height; texture: "frame_mist"; fill: Picture.Stretch; color: bank.color }
        }
    }
}
