pragma ComponentBehavior: Bound
import QtQuick
import Game

// An entry of the menu that leads to a panel: it closes the menu and is remembered as recently used.
GameTile {
    id: place
    required property ControllerTown town
    required property GrandMenuReminder reminder
    readonly property Component shortcut: Component {
        GameButton {
            objectName: "recent-" + place.objectName
            small: true
            text: place.text
            onClicked: place.clicked()
        }
    }
    signal chosen

    onClicked: {
        town.CloseGrandMenu()
        reminder.OnAddRecent(place)
        chosen()
    }
    Component.onCompleted: shortcut.objectName = objectName
}
