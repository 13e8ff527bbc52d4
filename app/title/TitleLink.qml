import QtQuick
import Game

// Small print that can be pressed.
PointerArea {
    id: link
    property alias text: label.text
    implicitWidth: label.implicitWidth + 2 * Theme.gap
    implicitHeight: Theme.touchSmall
    SoundThrower { castWhenClick: true; thisSound: SoundThrower.OK }

    GameLabel {
        id: label
        anchors.centerIn: parent
        color: Theme.ash
        font.pixelSize: Theme.textSmall
        wrapMode: Text.NoWrap
    }
}
