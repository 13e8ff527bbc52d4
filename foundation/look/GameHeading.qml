import QtQuick
import Game

// The name of a screen, a panel or a group.
Label {
    readonly property bool counts: /\d\/\d|\(\d/.test(text)      // the heading face's 1 and 0 read as I and o
    color: Theme.gold
    font { family: counts ? Fonts.body : Fonts.heading; pixelSize: Theme.textHeading; bold: true }
    elide: Text.ElideRight
    lineEnd: Label.Phrases
}
