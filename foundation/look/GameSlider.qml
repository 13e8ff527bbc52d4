import QtQuick
import Game

Slider {
    id: slider
    property bool mirrored: false                // the least value stands at the right
    implicitWidth: 200
    implicitHeight: Theme.touchSmall
    inset: knob.width / 2
    transform: Scale { origin.x: slider.width / 2; xScale: slider.mirrored ? -1 : 1 }

    Picture {
        id: track
        anchors { left: parent.left; right: parent.right; verticalCenter: parent.verticalCenter }
        height: 14
        texture: "frame_track"
        border: 15
        color: Theme.leather
    }
    Picture {
        readonly property double middle: knob.x + knob.width / 2
        x: slider.mirrored ? slider.width - width - 2 : 2
        width: Math.max(height, slider.mirrored ? slider.width - middle : middle)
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
