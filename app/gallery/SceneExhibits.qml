import QtQuick
import Game

// The gallery's second page: the small behaviours that a scene may use and no screen of the game needs. It has no
// CancelOperation: here the back key belongs to EscKeyManager.
Item {
    LangManager { }
    EscKeyManager { }
    ExhibitGallery { id: hands }
    EscKeyChild { message: "Leave" }
    Comment { body: "A new exhibit is a GallerySection named after its class." }

    Picture {
        anchors.fill: parent
        texture: "place_well"
        fill: Picture.Crop
        opacity: 0.25
    }
    Row {
        id: tabs
        x: Theme.margin
        y: Theme.margin
        spacing: Theme.gap
        ToggleOpenList { id: pages; toggleList: [lifetimes, widgets] }
        GameButton { objectName: "close"; icon: "ui_back"; onClicked: hands.Leave() }
        GameButton {
            objectName: "Lifetimes"
            kind: lifetimes.visible ? GameButton.Primary : GameButton.Plain
            text: "Lifetimes"
            onClicked: pages.Open(lifetimes)
        }
        GameButton {
            objectName: "Widgets"
            kind: widgets.visible ? GameButton.Primary : GameButton.Plain
            text: "Labels and rows"
            onClicked: pages.Open(widgets)
        }
    }
    GameList {
        anchors { fill: parent; margins: Theme.margin; topMargin: tabs.y + tabs.height + Theme.gap }
        Column {
            width: parent.width - Theme.gap
            GalleryLifetimes { id: lifetimes; width: parent.width; gallery: hands }
            GalleryWidgets { id: widgets; visible: false; width: parent.width; gallery: hands }
        }
    }
}
