import QtQuick
import Game

// An effect; a tap explains it.
PointerArea {
    width: parent ? parent.width : 0
    implicitHeight: 30
    GridParamRow { lblBody: body }
    GameLabel {
        id: body
        width: parent.width
        anchors.verticalCenter: parent.verticalCenter
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        wrapMode: Text.NoWrap
        elide: Text.ElideRight
    }
}
