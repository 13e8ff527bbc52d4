import QtQuick
import Game

// The save-data screen by itself, in both of its forms, and the panel that leads to it once the web version has closed.
Item {
    LangManager { }
    DUVManager { onSetCreditAction: checkLogin() }
    SaveDataScene { onStarted: page.open() }

    Picture {
        anchors.fill: parent
        texture: "place_well"
        fill: Picture.Crop
    }
    GamePanel {
        id: webEnd
        objectName: "webEnd"
        visible: false
        width: parent.width - 2 * Theme.margin
        height: Theme.touch + 4 * Theme.margin
        anchors.centerIn: parent
        PWebEnd { id: farewell }
        GameButton {
            objectName: "data"
            anchors.centerIn: parent
            kind: GameButton.Primary
            text: L.s("LB-Title-SaveData")
            onClicked: farewell.OnClickData()
        }
    }
    Row {
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: Theme.margin }
        spacing: Theme.gap
        GameButton {
            objectName: "fromTitle"
            text: "From the title"
            onClicked: { page.inTitle = true; page.open() }
        }
        GameButton {
            objectName: "fromTown"
            text: "From the town"
            onClicked: { page.inTitle = false; page.open() }
        }
        GameButton {
            objectName: "fromWeb"
            text: "Web's end"
            onClicked: { page.inTitle = true; webEnd.visible = true; farewell.SetVisual() }
        }
    }
    SaveDataScreen { id: page; anchors { fill: parent; bottomMargin: 70 } }
    ListDialog { }
}
