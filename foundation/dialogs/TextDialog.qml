import QtQuick
import Game

GameDialog {
    id: dialog
    objectName: "input"
    onAnswered: result => manager.CloseDialog(result)
    below: GameTextField {
        id: field
        objectName: "field"
        width: parent.width
        font.family: manager.asksForCode ? Fonts.code : Fonts.body
        onAccepted: dialog.answered(true)
    }

    InputTextConfirmManager {
        id: manager
        goPanel: dialog.panel
        lblBody: dialog.body
        lblOK: dialog.ok
        lblCancel: dialog.cancel
        ipfBody: field
    }
}
