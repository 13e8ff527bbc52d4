import QtQuick
import Game

// A fighter's bar. What was just lost stays in sight for a moment.
Slider {
    id: bar
    property alias color: shown.color
    property real before: part
    enabled: false
    implicitHeight: 14
    Behavior on before { NumberAnimation { duration: Theme.fade * 2; easing.type: Easing.InQuad } }

    GameBar { id: shown; anchors.fill: parent; part: bar.part; before: bar.before }
}
