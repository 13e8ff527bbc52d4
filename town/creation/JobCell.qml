import QtQuick
import Game

// A job in the grid of all jobs.
GameRow {
    objectName: "jobCell"
    width: parent ? (parent.width - Theme.gap) / 2 : 0
    height: 176

    GridSelectJobRow { id: row; lblName: name; lblSelect: select; imgJob: picture }

    Picture { id: picture; x: Theme.gap; y: Theme.gap; width: 116; height: 116 }
    GameButton {
        objectName: "help"
        anchors { right: parent.right; top: parent.top; margins: 6 }
        width: Theme.touch
        small: true
        icon: "ui_help"
        onClicked: row.OnClickHelp()
    }
    GameLabel {
        id: select
        anchors { right: parent.right; bottom: picture.bottom; rightMargin: Theme.margin }
        font.pixelSize: Theme.textSmall
    }
    GameLabel {
        id: name
        anchors { fill: parent; margins: 4; topMargin: picture.y + picture.height }
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
        font.bold: true
        lineHeight: 0.9
    }
}
