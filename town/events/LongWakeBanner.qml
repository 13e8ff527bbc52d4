import QtQuick
import Game

// The banner of the season "The Long Wake".
Column {
    objectName: "banner"
    width: parent ? parent.width : 0
    spacing: Theme.gap

    Picture { width: parent.width; height: 220; texture: "season01"; fill: Picture.Crop }
    GameHeading { width: parent.width; horizontalAlignment: Text.AlignHCenter; text: L.s("MasterName-SE000001") }
    GameLabel { width: parent.width; color: Theme.ash; text: L.s("MasterDesc-SE000001") }
}
