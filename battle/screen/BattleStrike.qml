import QtQuick
import Game

// What strikes a fighter: the sign of the deed, thrown onto the figure. A heavy blow is large and flashes.
Item {
    id: strike
    property alias sign: sign
    property real weight: 0                  // up to 1; 0: it leaves no wound
    anchors { centerIn: parent; verticalCenterOffset: parent.height * 0.05 }
    width: Math.max(parent.height * 0.45, 70) + parent.height * 0.35 * Math.sqrt(weight)
    height: width
    opacity: 0
    visible: opacity > 0 && !sign.blank

    function land(blow)
    {
        weight = Math.min(blow, 1)
        landing.restart()
    }

    Picture {
        id: flash
        anchors { fill: parent; margins: -parent.width * 0.15 }
        visible: opacity > 0
        texture: "frame_glow"
        fill: Picture.Stretch
    }
    Picture { id: sign; anchors.fill: parent }

    component Change: NumberAnimation { duration: Theme.open }
    ParallelAnimation {
        id: landing
        Change { target: flash; property: "opacity"; from: Math.min(1, 3 * strike.weight); to: 0 }
        SequentialAnimation {
            PropertyAction { target: strike; property: "opacity"; value: 1 }
            Change { target: strike; property: "scale"; from: 1.5; to: 1; duration: Theme.press }
            PauseAnimation { duration: Theme.press * 1.5 }
            ParallelAnimation {
                Change { target: strike; property: "scale"; to: 1.15 }
                Change { target: strike; property: "opacity"; to: 0 }
            }
        }
    }
}
