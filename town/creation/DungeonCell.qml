import QtQuick
import Game

// A dungeon on the map, which is drawn larger than its places count so that names and buttons fit.
GameRow {
    objectName: "dungeonCell"
    x: row.place.x * 1.275 - width / 2
    y: -row.place.y * 1.7
    width: 98
    height: 148
    tint: icon.visible ? Theme.slate : Theme.stone

    GridDungeonRow { id: row; lblName: name; lblCleared: cleared; imgIcon: icon }

    Picture { id: icon; x: (parent.width - width) / 2; y: 6; width: Theme.icon; height: width }
    Picture { visible: !icon.visible; anchors { fill: icon; margins: Theme.gap } icon: "ui_lock"; color: Theme.dust }
    GameLabel { id: cleared; anchors { right: parent.right; top: parent.top; margins: 4 } }
    GameLabel {
        id: name
        anchors { left: parent.left; right: parent.right; top: icon.bottom; bottom: about.top; margins: 2 }
        color: icon.visible ? Theme.bone : Theme.dust
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
        font { pixelSize: Theme.textSmall; bold: true }
        fontSizeMode: Text.Fit
        minimumPixelSize: Theme.textTiny
        lineHeight: 0.85
    }
    GameButton {
        id: about
        objectName: "about"
        visible: icon.visible
        anchors { bottom: parent.bottom; bottomMargin: 4; horizontalCenter: parent.horizontalCenter }
        small: true
        icon: "ui_info"
        onClicked: row.OnOpenReadDesc()
    }
}
