import QtQuick
import Game

Label {
    color: Theme.bone
    // Font.Medium, as a number: compiled screens would set the name last, over the "bold: true" of a label's place.
    font { family: Fonts.body; pixelSize: Theme.textBody; weight: 500 }
    wrapMode: Text.Wrap
    lineEnd: Label.Phrases
}
