import QtQuick
import Game

// A switch, with its text at the right.
Toggle {
    id: toggle
    implicitWidth: track.width + (text ? label.implicitWidth + 12 : 0)
    implicitHeight: Theme.touchSmall

    Picture {
        id: track
        width: 52
        height: 26
        anchors.verticalCenter: parent.verticalCenter
        texture: "frame_track"
        border: 15
        color: toggle.isOn && toggle.interactable ? Theme.ember : Theme.leather
    }
    Picture {
        width: 34
        height: 34
        x: toggle.isOn ? track.width - width + 4 : -4
        anchors.verticalCenter: parent.verticalCenter
        texture: "frame_knob"
        color: !toggle.interactable ? Theme.dust : toggle.isOn ? Theme.ember : Theme.ash
        Behavior on x { NumberAnimation { duration: Theme.close; easing.type: Easing.OutCubic } }
    }
    GameLabel {
        id: label
        visible: text
        x: track.width + 12
        width: toggle.width - x
        anchors.verticalCenter: parent.verticalCenter
        text: toggle.text
        color: toggle.interactable ? Theme.bone : Theme.dust
    }
}
