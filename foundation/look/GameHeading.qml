import QtQuick
import Game

// The name of a screen, a panel or a group.
Label {
    color: Theme.gold
    font { family: Fonts.heading; pixelSize: Theme.textHeading; bold: true }
    elide: Text.ElideRight
}
