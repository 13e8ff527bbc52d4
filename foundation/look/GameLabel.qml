import QtQuick
import Game

Label {
    color: Theme.bone
    font { family: Fonts.body; pixelSize: Theme.textBody; weight: Font.Medium }
    wrapMode: Text.Wrap
    lineEnd: Label.Phrases
}
