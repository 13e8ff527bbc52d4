import QtQuick
import Game

// The save-data screen by itself, in both of its forms.
Item {
    LangManager { }
    DUVManager { onSetCreditAction: checkLogin() }
    SaveDataScene { onStarted: page.open() }

    Picture {
        anchors.fill: parent
        texture: "place_well"
        fill: Picture.Crop
    }
    Row {
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: Theme.margin }
        spacing: Theme.gap
        GameButton {
            objectName: "fromTitle"
            text: "As from the title"
            onClicked: { page.inTitle = true; page.open() }
        }
        GameButton {
            objectName: "fromTown"
            text: "As from the town"
            onClicked: { page.inTitle = false; page.open() }
        }
    }
    SaveDataScreen { id: page; anchors { fill: parent; bottomMargin: 70 } }
    ListDialog { }
}
