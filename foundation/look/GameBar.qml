pragma ComponentBehavior: Bound
import QtQuick
import Game

// How much there is of something: life, a load, a goal. What was lost a moment ago may still show behind it.
Item {
    id: bar
    property real part: 0                    // 0..1
    property real before: 0
    property color color: Theme.blood
    property string text
    implicitWidth: 160
    implicitHeight: text ? 20 : 12

    component Filled: Item {
        id: filled
        required property real part
        required property color color
        x: 2
        y: 2
        width: (bar.width - 4) * Math.max(0, Math.min(1, part))
        height: bar.height - 4
        clip: true
        Picture {
            width: bar.width - 4
            height: parent.height
            texture: "frame_fill"
            border: 15
            color: filled.color
        }
    }

    Picture {
        anchors.fill: parent
        texture: "frame_track"
        border: 15
        color: Theme.leather
    }
    Filled { visible: bar.before > bar.part; part: bar.before; color: Theme.bone }
    Filled { part: bar.part; color: bar.color }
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
