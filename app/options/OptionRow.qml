import QtQuick
import Game

// The name of a setting, and at its right what changes it.
Item {
    id: row
    property string text
    property real labelWidth: 130
    default property alias control: place.data

    width: parent ? parent.width : 0
    implicitHeight: Theme.touch

    GameLabel {
        width: row.labelWidth - Theme.gap
        anchors.verticalCenter: parent.verticalCenter
        text: row.text
    }
    Item {
        id: place
        anchors { fill: parent; leftMargin: row.labelWidth }
    }
}
