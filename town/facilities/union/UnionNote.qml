import QtQuick
import Game

// Small print below a button or a card.
GameLabel {
    width: parent ? parent.width : 0
    horizontalAlignment: Text.AlignHCenter
    color: Theme.ash
    font.pixelSize: Theme.textSmall
}
