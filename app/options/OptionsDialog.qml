pragma ComponentBehavior: Bound
import QtQuick
import Game

// The options over the scene that holds them, opened by OptionDialogManager::OpenDialog(). The scene has a
// DropdownDialog, too.
Item {
    id: dialog
    anchors.fill: parent

    OptionDialogManager { id: manager; goDialog: panel }
    OnDemand {
        id: panel
        objectName: "options"
        visible: false
        anchors.fill: parent
        OptionsPage { anchors.fill: parent; onClosed: manager.CloseDialog() }
    }
}
