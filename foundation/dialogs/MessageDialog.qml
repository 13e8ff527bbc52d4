import Game

GameDialog {
    id: dialog
    objectName: "message"
    asks: false
    onAnswered: manager.CloseDialog()
    above: Harvest { goods: manager.goods }

    DialogManager { id: manager; goPanel: dialog.panel; lblBody: dialog.body; lblOK: dialog.ok }
}
