import QtQuick
import Game

// The coloured air of the room, with its name. Clear air has no mark.
PointerArea {
    id: mark
    readonly property alias source: source   // takes the pure colour
    property string name
    property bool named: true
    visible: name
    implicitWidth: Theme.iconSmall + (named ? label.width + 4 : 0)
    implicitHeight: Theme.touchSmall

    Picture { id: source; visible: false }
    Picture {
        id: cloud
        anchors.verticalCenter: parent.verticalCenter
        width: Theme.iconSmall
        height: width
        icon: "ui_miasma"
        color: Qt.tint(source.color, Qt.alpha(Theme.bone, 0.6))
    }
    GameLabel {
        id: label
        visible: mark.named
        anchors { left: cloud.right; leftMargin: 4; verticalCenter: parent.verticalCenter }
        text: mark.name
        color: cloud.color
        font { pixelSize: Theme.textSmall; bold: true }
        style: Text.Outline
        styleColor: Theme.night
        wrapMode: Text.NoWrap
    }
}
