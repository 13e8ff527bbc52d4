import QtQuick
import Game

// Shown while the dungeon opens, and in the town for a place on the map.
Item {
    id: view
    readonly property alias visuals: visuals
    property bool closable: false  // by a tap or the back key
    visible: false

    DungeonImageVisuals {
        id: visuals
        lblName: name
        lblBody: body
        imgBody: picture
        lblTips: tip
        imgJob: job
        lblJobName: jobName
        imgIcon25F: bossIcon
        lblIcon25F: boss
        imgIcon100F: bottomIcon
        lblIcon100F: bottom
    }
    CancelOperation { enabled: view.closable; onTargetAction: visuals.CloseWindow() }

    PointerArea { anchors.fill: parent; cover: true; onClicked: if (view.closable) visuals.CloseWindow() }
    Picture { id: picture; anchors.fill: parent; fill: Picture.Crop }
    Rectangle { anchors.fill: parent; color: Theme.night; opacity: 0.45 }
    Column {
        anchors.centerIn: parent
        width: parent.width - 4 * Theme.margin
        spacing: 2 * Theme.gap
        GameHeading {
            id: name
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
            font.pixelSize: Theme.textTitle
            style: Text.Outline
            styleColor: Theme.night
        }
        GameDivider { width: parent.width }
        GameLabel { id: body; width: parent.width; horizontalAlignment: Text.AlignHCenter }
        Item {
            visible: jobName.text
            width: parent.width
            height: 124
            Picture { anchors.fill: parent; texture: "frame_card"; border: 8; color: Theme.leather }
            Picture { id: job; x: Theme.gap; y: Theme.gap; width: 108; height: width }
            GameHeading { id: jobName; x: 130; y: Theme.gap; width: parent.width - x }
            Grid {
                x: jobName.x
                y: 44
                columns: 2
                columnSpacing: Theme.gap
                verticalItemAlignment: Grid.AlignVCenter
                Picture { id: bossIcon; width: Theme.iconSmall; height: width; icon: "room_dungeon_boss" }
                GameLabel { id: boss; text: L.s("LB-Create-ClearedBoss") }
                Picture { id: bottomIcon; width: Theme.iconSmall; height: width; icon: "ui_star" }
                GameLabel { id: bottom; text: L.s("LB-Create-Cleared100F") }
            }
        }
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
