import QtQuick
import Game

// A figure of the statistics under its name in the texts: the caption at the left, the value at the right.
Item {
    id: line
    required property string name
    property bool minor: false
    readonly property alias value: value
    objectName: name
    width: parent.width
    height: minor ? 19 : 28

    GameLabel {
        text: L.s("LB-Stat-" + line.name).replace(/:$/, "")
        color: line.minor ? Theme.ash : Theme.bone
        font.pixelSize: value.font.pixelSize
    }
    GameLabel {
        id: value
        objectName: "value"
        anchors.right: parent.right
        color: Theme.gold
        font { pixelSize: line.minor ? Theme.textSmall : Theme.textBody; bold: true }
    }
}
