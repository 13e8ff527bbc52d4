import QtQuick
import Game

// What a room holds, on its card.
Item {
    id: place
    readonly property alias mark: mark
    property bool small
    visible: false
    width: small ? 34 : parent ? parent.width : 0
    height: small ? 34 : 44

    GridRoomTypeRow { id: mark; lblName: name; imgIcon: icon }
    Picture { id: icon; width: place.small ? 32 : 42; height: width; anchors.verticalCenter: parent.verticalCenter }
    GameLabel {
        id: name
        visible: !place.small
        x: 50
        width: parent.width - x
        anchors.verticalCenter: parent.verticalCenter
        font { pixelSize: 19; bold: true }
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        wrapMode: Text.NoWrap
        elide: Text.ElideRight
    }
}
