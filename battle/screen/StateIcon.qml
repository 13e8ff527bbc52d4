import QtQuick
import Game

Item {
    width: 32
    height: 32
    visible: false
    property alias mark: mark
    property bool dimsEnding                 // its holder is about to act
    StateMark { id: mark; imgIcon: icon; lblTurns: turns }

    Picture { id: icon; width: 28; height: 28; opacity: mark.ending && parent.dimsEnding ? 0.35 : 1 }
    GameLabel {
        id: turns
        anchors { right: parent.right; bottom: parent.bottom; rightMargin: -1; bottomMargin: -3 }
        font { pixelSize: 14; bold: true }
        style: Text.Outline
        styleColor: Theme.night
    }
}
