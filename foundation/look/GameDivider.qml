import QtQuick
import Game

// Parts two groups. With a text it is the header of the second one.
Item {
    id: divider
    property string text
    property alias font: title.font
    implicitHeight: text ? 32 : 16

    Picture {
        anchors { left: parent.left; right: middle.left; rightMargin: 8; verticalCenter: parent.verticalCenter }
        height: 3
        texture: "frame_line"
        fill: Picture.Stretch
        color: Theme.gold
    }
    Item {
        id: middle
        width: divider.text ? title.implicitWidth : 12
        height: parent.height
        anchors.horizontalCenter: parent.horizontalCenter
        Picture {
            visible: !divider.text
            anchors.centerIn: parent
            width: 12
            height: 12
            texture: "frame_knob"
            color: Theme.gold
        }
        GameHeading {
            id: title
            visible: divider.text
            anchors.verticalCenter: parent.verticalCenter
            text: divider.text
            font.pixelSize: Theme.textBody + 2
        }
    }
    Picture {
        anchors { left: middle.right; right: parent.right; leftMargin: 8; verticalCenter: parent.verticalCenter }
        height: 3
        texture: "frame_line"
        fill: Picture.Stretch
        rotation: 180
        color: Theme.gold
    }
}
