pragma ComponentBehavior: Bound
import QtQuick
import Game

// The options over the scene that holds them, opened by OptionDialogManager::OpenDialog(). The scene has a
// DropdownDialog, too.
Item {
    id: dialog
    anchors.fill: parent

    OptionDialogManager { id: manager; goDialog: panel }
    Item {
        id: panel
        objectName: "options"
        visible: false
        anchors.fill: parent
        onVisibleChanged: if (visible) page.active = true        // made when it is first needed

        Loader {
            id: page
            anchors.fill: parent
            active: false
            sourceComponent: OptionsPage { onClosed: manager.CloseDialog() }
        }
    }
}
