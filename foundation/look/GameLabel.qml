import QtQuick
import Game

Label {
    color: Theme.bone
    font { family: Theme.bodyFont; pixelSize: Theme.textBody; weight: Font.Medium }
    wrapMode: Text.Wrap
}
