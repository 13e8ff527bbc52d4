import QtQuick
import Game

// A state of the room that both stand in.
PointerArea {
    id: place
    objectName: "roomState"
    property alias mark: mark
    property bool named: true
    implicitWidth: line.width
    implicitHeight: Theme.touchSmall
    visible: false
    GridRoomTypeRow { id: mark; lblName: name; imgIcon: icon }

    Row {
        id: line
        anchors.verticalCenter: parent.verticalCenter
        spacing: 4
        Picture { id: icon; width: 28; height: 28 }
        GameLabel {
            id: name
            visible: place.named
            anchors.verticalCenter: parent.verticalCenter
            font { pixelSize: Theme.textSmall; bold: true }
            style: Text.Outline
            styleColor: Theme.night
            wrapMode: Text.NoWrap
        }
    }
}
