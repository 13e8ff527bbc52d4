import QtQuick
import Game

// How much there is of something: life, a load, a goal.
Item {
    id: bar
    property real part: 0                    // 0..1
    property color color: Theme.blood
    property string text
    implicitWidth: 160
    implicitHeight: text ? 20 : 12

    Picture {
        anchors.fill: parent
        texture: "frame_track"
        border: 15
        color: Theme.leather
    }
    Item {
        x: 2
        y: 2
        width: (bar.width - 4) * Math.max(0, Math.min(1, bar.part))
        height: bar.height - 4
        clip: true
        Picture {
            width: bar.width - 4
            height: parent.height
            texture: "frame_fill"
            border: 15
            color: bar.color
        }
    }
    GameLabel {
        visible: bar.text
        anchors.centerIn: parent
        text: bar.text
        font { pixelSize: Theme.textSmall; bold: true }
        style: Text.Outline
        styleColor: Theme.night
        wrapMode: Text.NoWrap
    }
}
