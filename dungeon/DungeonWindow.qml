import QtQuick
import Game

// Shown while the dungeon opens.
Item {
    id: view
    readonly property alias visuals: visuals
    visible: false

    DungeonImageVisuals { id: visuals; lblName: name; lblBody: body; imgBody: picture; lblTips: tip }

    PointerArea { anchors.fill: parent; cover: true }
    Picture { id: picture; anchors.fill: parent; fill: Picture.Crop }
    Rectangle { anchors.fill: parent; color: Theme.night; opacity: 0.45 }
    Column {
        anchors.centerIn: parent
        width: parent.width - 4 * Theme.margin
        spacing: 2 * Theme.gap
        GameHeading { id: name; width: parent.width; horizontalAlignment: Text.AlignHCenter; font.pixelSize: Theme.textTitle; style: Text.Outline; styleColor: Theme.night }
        GameDivider { width: parent.width }
        GameLabel { id: body; width: parent.width; horizontalAlignment: Text.AlignHCenter; font.pixelSize: 18; style: Text.Outline; styleColor: Theme.night }
    }
    GameLabel {
        id: tip
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: 3 * Theme.margin }
        horizontalAlignment: Text.AlignHCenter
        color: Theme.ash
        style: Text.Outline
        styleColor: Theme.night
    }
}
