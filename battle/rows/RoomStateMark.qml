import QtQuick
import Game

// A word and a picture for what waits in a room, or for a state of it.
Row {
    property alias mark: mark
    spacing: 4
    visible: false
    GridRoomTypeRow { id: mark; lblName: name; imgIcon: icon }

    Picture { id: icon; width: 24; height: 24 }
    GameLabel { id: name; anchors.verticalCenter: parent.verticalCenter; font { pixelSize: Theme.textSmall; bold: true } wrapMode: Text.NoWrap }
}
