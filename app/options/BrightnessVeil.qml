import QtQuick
import Game

Item {
    anchors.fill: parent
    VCBrightness { id: brightness; target: veil }
    Rectangle {
        id: veil
        objectName: "brightness"
        visible: false
        anchors.fill: parent
        color: brightness.thisColor
    }
}
