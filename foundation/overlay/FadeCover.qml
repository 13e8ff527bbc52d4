import QtQuick
import Game

Item {
    anchors.fill: parent
    FadeManager { imgFade: cover }

    ScreenCover {
        id: cover
        objectName: "fade"
        property alias color: tint.color
        anchors.fill: parent
        visible: false
        Rectangle { id: tint; anchors.fill: parent }
    }
}
