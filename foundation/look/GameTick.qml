import QtQuick
import Game

// On or off, small enough for a row: a tick, a star.
Toggle {
    id: tick
    icon: "ui_tick"
    implicitWidth: Theme.touchSmall
    implicitHeight: Theme.touch
    SoundThrower { castWhenClick: true; thisSound: SoundThrower.OK }

    Picture {
        anchors.centerIn: parent
        width: 30
        height: 30
        texture: "frame_field"
        border: 10
        color: tick.pressed ? Theme.bone : Theme.ash
    }
    Picture {
        anchors.centerIn: parent
        width: 22
        height: 22
        icon: tick.icon
        opacity: tick.isOn ? 1 : 0.2
    }
}
