import QtQuick
import Game

// Every piece of the toolkit, opened by buttons. A topic is one file with its sections.
Item {
    LangManager { }

    Picture {
        anchors.fill: parent
        texture: "place_well"
        fill: Picture.Crop
        opacity: 0.5
    }
    GameList {
        objectName: "sections"
        anchors { fill: parent; margins: Theme.margin }
        Column {
            width: parent.width - Theme.gap
            spacing: 2 * Theme.gap
            GalleryDialogs { width: parent.width; receiveDialog: receive }
            GalleryLists { width: parent.width }
            GameButton {
                objectName: "Exhibits"
                text: "Small behaviours"
                onClicked: door.Go("exhibits")
                ExhibitGallery { id: door }
            }
        }
    }
    ListDialog { }
    DropdownDialog { }
    DocumentDialog { }
    ReceiveDialog { id: receive; anchors.fill: parent; visible: false }
}
