import QtQuick
import Game

// One of many places to go, in a grid or a bar: an icon over its name.
Button {
    id: tile
    implicitWidth: 92
    implicitHeight: Theme.row
    SoundThrower { castWhenClick: true; thisSound: SoundThrower.OK }

    Picture {
        anchors.fill: parent
        texture: "frame_card"
        border: 8
        color: tile.pressed ? Theme.leather : Theme.slate
    }
    Picture { x: (tile.width - width) / 2; y: 5; width: 28; height: 28; icon: tile.icon }
    GameLabel {
        anchors { fill: parent; margins: 3; topMargin: 32 }
        text: tile.text
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
        lineHeight: 0.8
        fontSizeMode: Text.Fit
        minimumPixelSize: Theme.textTiny
        font { pixelSize: Theme.textSmall; bold: true }
    }
}
