pragma ComponentBehavior: Bound
import QtQuick
import Game

// Objects that end by themselves, are taken away, outlive their scene or are switched off.
Column {
    id: page
    required property ExhibitGallery gallery
    spacing: 2 * Theme.gap

    GallerySection {
        width: parent.width
        title: "AutoDestroy"
        GameButton { objectName: "Spark"; text: "A spark for 2 seconds"; onClicked: page.gallery.Take(spark, hearth) }
        Item { id: hearth; width: Theme.icon; height: width }
    }
    GallerySection {
        width: parent.width
        title: "DestroyerBoundary"
        GameButton { objectName: "Roll"; text: "Roll a stone"; onClicked: page.gallery.Take(stone, lane) }
        Item { id: lane; width: 170; height: Theme.icon }
        GameLabel {
            height: Theme.icon
            verticalAlignment: Text.AlignVCenter
            text: "| the pit"
            DestroyerBoundary { id: pit }
        }
    }
    GallerySection {
        width: parent.width
        title: "DontDestroy"
        GameButton { objectName: "Keep"; text: "A note to take along"; onClicked: page.gallery.MakeKeepsake() }
    }
    GallerySection {
        width: parent.width
        title: "Disabler and EscKeyChild"
        GameButton {
            objectName: "OpenA"
            text: "Open note A"
            onClicked: opensA.DoAction()
            Disabler { id: opensA; target: noteA; flg: true }
        }
        GameButton {
            objectName: "OpenB"
            text: "Open note B"
            onClicked: opensB.DoAction()
            Disabler { id: opensB; target: noteB; flg: true }
        }
        GalleryNote {
            id: noteA
            objectName: "noteA"
            width: page.width
            text: "A: the back key closes the newest note first."
        }
        GalleryNote {
            id: noteB
            objectName: "noteB"
            width: page.width
            text: "B: with none open it leaves the page."
        }
    }

    Component {
        id: spark
        Picture {
            objectName: "spark"
            width: Theme.icon
            height: width
            icon: "ui_star"
            color: Theme.ember
            AutoDestroy { destroyTime: 2; thisType: AutoDestroy.DESPAWN }
        }
    }
    Component {
        id: stone
        Picture {
            id: rolling
            objectName: "stone"
            width: Theme.icon
            height: width
            icon: "cur_soulstone"
            NumberAnimation on x {
                running: rolling.visible
                from: 0
                to: lane.width
                duration: 2000
                onFinished: pit.OnTriggerEnter(rolling)
            }
        }
    }
}
