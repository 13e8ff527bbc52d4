import QtQuick
import Game

Column {
    id: sections
    spacing: 2 * Theme.gap

    property alias receiveDialog: gallery.receiveDialog
    DialogGallery { id: gallery; lblAnswer: answer }

    GallerySection {
        width: parent.width
        title: "Language"
        GameButton { objectName: "English"; text: "English"; onClicked: gallery.Speak("English") }
        GameButton { objectName: "Japanese"; text: "日本語"; onClicked: gallery.Speak("Japanese") }
    }
    GallerySection {
        width: parent.width
        title: "Dialogs"
        GameButton { objectName: "Message"; text: "Message"; onClicked: gallery.Message() }
        GameButton { objectName: "LongMessage"; text: "Long message"; onClicked: gallery.LongMessage() }
        GameButton { objectName: "HostileMessage"; text: "Hostile message"; onClicked: gallery.HostileMessage() }
        GameButton { objectName: "Confirm"; text: "Question"; onClicked: gallery.Confirm() }
        GameButton { objectName: "LongConfirm"; text: "Long question"; onClicked: gallery.LongConfirm() }
        GameButton { objectName: "PictureConfirm"; text: "With a picture"; onClicked: gallery.PictureConfirm() }
        GameButton { objectName: "Input"; text: "Text"; onClicked: gallery.Input() }
        GameButton { objectName: "Receive"; text: "Received"; onClicked: gallery.Receive(false) }
        GameButton { objectName: "ReceiveChest"; text: "From a chest"; onClicked: gallery.Receive(true) }
        GameLabel { id: answer; objectName: "answer"; width: parent.width; color: Theme.ash }
    }
    GallerySection {
        width: parent.width
        title: "Toasts and popups"
        GameButton { objectName: "Toast"; text: "Two toasts"; onClicked: gallery.Toast() }
        GameButton { objectName: "LongToast"; text: "Long toast"; onClicked: gallery.LongToast() }
        GameButton { objectName: "Popup"; text: "Popup"; onClicked: gallery.Popup(this) }
    }
    GallerySection {
        width: parent.width
        title: "Covers"
        GameButton { objectName: "Fade"; text: "Fade"; onClicked: gallery.Fade() }
        GameButton { objectName: "Load"; text: "Loading"; onClicked: gallery.Load() }
        GameButton { objectName: "BlockTouches"; text: "Block touches"; onClicked: gallery.BlockTouches() }
    }
    GallerySection {
        width: parent.width
        title: "Notices"
        GameButton { objectName: "Notices"; text: "Of a screen"; onClicked: gallery.Notices() }
        GameButton { objectName: "Page"; text: "Web page"; onClicked: gallery.Page() }
    }
}
