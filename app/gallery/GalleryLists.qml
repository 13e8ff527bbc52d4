import QtQuick
import Game

Column {
    id: sections
    spacing: 2 * Theme.gap

    ListGallery { id: gallery; lblAnswer: answer; panel: panel; imgLate: late }

    GallerySection {
        width: parent.width
        title: "Lists and choices"
        GameButton { objectName: "SortableList"; text: "Sortable list"; onClicked: gallery.SortableList(120) }
        GameButton { objectName: "LongList"; text: "1,000 records"; onClicked: gallery.SortableList(1000) }
        GameButton { objectName: "TickList"; text: "To tick"; onClicked: gallery.TickList() }
        GameButton { objectName: "Choices"; text: "Choices"; onClicked: gallery.Choices(5) }
        GameButton { objectName: "ManyChoices"; text: "60 choices"; onClicked: gallery.Choices(60) }
        GameButton { objectName: "LongChoices"; text: "Long choices"; onClicked: gallery.LongChoices() }
        GameLabel { id: answer; objectName: "choice"; width: parent.width; color: Theme.ash }
    }
    GallerySection {
        width: parent.width
        title: "Documents"
        GameButton { objectName: "Help"; text: "Help"; onClicked: gallery.Document("document.help_town") }
        GameButton { objectName: "Season"; text: "Season"; onClicked: gallery.Document("document.season_long_wake") }
        GameButton { objectName: "EveryRow"; text: "Every row"; onClicked: gallery.EveryRow() }
        GameButton { objectName: "NoDocument"; text: "Missing"; onClicked: gallery.Document("document.none") }
    }
    GallerySection {
        width: parent.width
        title: "Pictures"
        GameButton { objectName: "NextPicture"; text: "Next picture"; onClicked: gallery.NextPicture() }
        Picture { id: late; objectName: "late"; width: 96; height: 120 }
        Picture { width: 48; height: 48; LoadIconByAssetBundle { key: "cur_soulstone" } }
    }
    GallerySection {
        width: parent.width
        title: "List panel"
        GameButton { objectName: "Fill25"; text: "25 rows"; onClicked: gallery.Fill(25) }
        GameButton { objectName: "Fill1000"; text: "1,000 rows"; onClicked: gallery.Fill(1000) }
        GameList {
            id: list
            objectName: "panelList"
            width: parent.width
            height: 260
            Column { id: rows; width: parent.width - Theme.gap; spacing: 4 }
            GridPanelBase {
                id: panel
                gridList: rows
                scrollForInit: list
                useIndicator: true
                rowPrefab: Component { DropdownRow { } }
            }
        }
    }
}
