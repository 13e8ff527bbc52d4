import QtQuick
import Game

// A post of the older form.
GameRow {
    objectName: "post"
    width: parent ? parent.width : 0
    implicitHeight: 76

    GridWhisperRow { imgJob: job; lblName: name; lblBody: body }

    Picture { id: job; x: Theme.gap; width: 60; height: 68; anchors.verticalCenter: parent.verticalCenter }
    Column {
        anchors { left: job.right; right: parent.right; margins: Theme.gap; verticalCenter: parent.verticalCenter }
        GameLabel { id: name; objectName: "name"; width: parent.width; color: Theme.gold; font.bold: true }
        GameLabel { id: body; objectName: "body"; width: parent.width }
    }
}
