import QtQuick
import Game

Slider {
    id: slider
    implicitWidth: 200
    implicitHeight: Theme.touchSmall
    inset: knob.width / 2

    Picture {
        id: track
        anchors { left: parent.left; right: parent.right; verticalCenter: parent.verticalCenter }
        height: 14
        texture: "frame_track"
        border: 15
        color: Theme.leather
    }
    Picture {
        x: 2
        width: Math.max(height, knob.x + knob.width / 2)
        height: 10
        anchors.verticalCenter: parent.verticalCenter
        texture: "frame_fill"
        border: 15
        color: slider.interactable ? Theme.ember : Theme.dust
    }
    Picture {
        id: knob
        width: 34
        height: 34
        x: slider.part * (slider.width - width)
        anchors.verticalCenter: parent.verticalCenter
        scale: slider.pressed ? 1.15 : 1
        texture: "frame_knob"
        color: slider.interactable ? Theme.ember : Theme.dust
    }
}
