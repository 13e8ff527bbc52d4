import QtQuick
import Game

// A switch, with its text at the right; or, for lists of settings, the text at the left edge and the switch at the
// right.
Toggle {
    id: toggle
    property bool textFirst: false
    implicitWidth: track.width + (text ? label.implicitWidth + 12 : 0)
    implicitHeight: Theme.touchSmall

    Picture {
        id: track
        x: toggle.textFirst ? toggle.width - width - 4 : 0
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
        x: track.x + along
        anchors.verticalCenter: parent.verticalCenter
        texture: "frame_knob"
        color: !toggle.interactable ? Theme.dust : toggle.isOn ? Theme.ember : Theme.ash
        property real along: toggle.isOn ? track.width - width + 4 : -4
        Behavior on along { NumberAnimation { duration: Theme.close; easing.type: Easing.OutCubic } }
    }
    GameLabel {
        id: label
        visible: text
        x: toggle.textFirst ? 0 : track.width + 12
        width: toggle.width - track.width - 12
        anchors.verticalCenter: parent.verticalCenter
        text: toggle.text
        color: toggle.interactable ? Theme.bone : Theme.dust
    }
}
