import QtQuick
import Game

// A counter of the profile with its name, in the header's list.
Item {
    property alias icon: picture.icon
    property alias text: name.text
    property alias type: binding.thisLblType
    width: parent ? parent.width : 0
    height: 38

    Picture { id: picture; width: 32; height: 32; anchors.verticalCenter: parent.verticalCenter }
    GameLabel {
        id: name
        x: 42
        width: parent.width - 130
        anchors.verticalCenter: parent.verticalCenter
        wrapMode: Text.NoWrap
        elide: Text.ElideRight
    }
    GameLabel {
        anchors { right: parent.right; rightMargin: 28; verticalCenter: parent.verticalCenter }
        font.bold: true
        LblHeaderSoulstone { id: binding }
    }
}
