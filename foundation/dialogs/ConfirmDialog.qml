import QtQuick
import Game

GameDialog {
    id: dialog
    objectName: "confirm"
    lift: manager.lift
    onAnswered: result => manager.CloseDialog(result)
    above: Picture {
        id: picture
        width: parent.width
        height: blank ? 0 : 180
    }

    ConfirmManager {
        id: manager
        goPanel: dialog.panel
        face: dialog.face
        lblBody: dialog.body
        lblOK: dialog.ok
        lblCancel: dialog.cancel
        img: picture
    }
}
