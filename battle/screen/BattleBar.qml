import QtQuick
import Game

// A fighter's bar. What was just lost stays in sight for a moment.
Slider {
    id: bar
    property alias color: shown.color
    property real before: part
    property real shield: 0                  // in the units of the bar
    enabled: false
    implicitHeight: 14
    Behavior on before { NumberAnimation { duration: Theme.fade * 2; easing.type: Easing.InQuad } }

    GameBar { id: shown; anchors.fill: parent; part: bar.part; before: bar.before }
    Rectangle {
        visible: bar.shield > 0
        x: 6
        y: bar.height - height - 1
        width: Math.max(10, (bar.width - 2 * x) * Math.min(1, bar.shield / Math.max(1, bar.to)))
        height: 6
        radius: 3
        color: Theme.gold
        border.color: Theme.night
    }
}
