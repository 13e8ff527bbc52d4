import QtQuick
import Game

// What a room holds, on its card: an icon beside its name, or above it when it is all there is.
Item {
    id: place
    readonly property alias mark: mark
    readonly property string picture: icon.icon
    property bool small
    property bool alone
    visible: false
    height: small ? 34 : alone ? 116 : 40

    GridRoomTypeRow { id: mark; lblName: name; imgIcon: icon }
    Picture {
        id: icon
        x: place.alone ? (place.width - width) / 2 : 0
        width: place.small ? 32 : place.alone ? 84 : 40
        height: width
    }
    GameLabel {
        id: name
        visible: !place.small
        x: place.alone ? 0 : 46
        y: place.alone ? icon.height + 2 : (place.height - height) / 2
        width: parent.width - x
        horizontalAlignment: place.alone ? Text.AlignHCenter : Text.AlignLeft
        font { pixelSize: place.alone ? Theme.textHeading : Theme.textLarge; bold: true }
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        wrapMode: Text.NoWrap
        elide: Text.ElideRight
    }
}
