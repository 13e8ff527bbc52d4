pragma ComponentBehavior: Bound
import QtQuick
import Game

// What stands inside a label, a row or a button.
Column {
    id: page
    required property ExhibitGallery gallery
    spacing: 2 * Theme.gap

    GallerySection {
        width: parent.width
        title: "LoadTextByLang"
        GameLabel { objectName: "oneKey"; width: page.width; LoadTextByLang { key: " WORD_CLOSE " } }
        GameLabel {
            objectName: "chain"
            width: page.width
            LoadTextByLang {
                thisType: LoadTextByLang.KEY_TIER
                keys: ["WORD_CLOSE", " MasterName-SM000001", "MasterName-SM000012"]
            }
        }
    }
    GallerySection {
        width: parent.width
        title: "FontHandler"
        // No Repeater: here Qt never frees its model, which the leak check finds.
        GameButton { objectName: "English"; text: objectName; onClicked: page.gallery.ShowAs(text, sample) }
        GameButton { objectName: "Korean"; text: objectName; onClicked: page.gallery.ShowAs(text, sample) }
        GameButton { objectName: "Russian"; text: objectName; onClicked: page.gallery.ShowAs(text, sample) }
        GameLabel {
            id: sample
            objectName: "font"
            width: page.width
            text: "Set in " + font.family
            FontHandler { defaultFont: Fonts.body; fontKr: "Noto Sans CJK KR"; fontRu: "Vollkorn" }
        }
    }
    GallerySection {
        width: parent.width
        title: "Rows without a look of their own"
        GameButton { objectName: "Sample"; text: "Three sample rows"; onClicked: panel.SetSample() }
        Column {
            id: rows
            spacing: 4
            GridPanelBase {
                id: panel
                gridList: rows
                rowPrefab: GalleryCard {
                    objectName: "simple"
                    width: page.width
                    text: "GridSimpleRow"
                    onClicked: page.gallery.TellLastTouched(touched)
                    GridSimpleRow { }
                }
            }
        }
        GalleryCard {
            objectName: "flex"
            width: page.width
            text: "FlexTouchBehavior"
            onClicked: page.gallery.TellLastTouched(touched)
            FlexTouchBehavior { }
        }
        GameLabel { id: touched; objectName: "touched"; width: page.width; color: Theme.ash; text: "Tap a row." }
    }
    GallerySection {
        width: parent.width
        title: "Marks, which do nothing"
        GameLabel {
            objectName: "exchange"
            width: page.width
            text: "GridExchangeCurrencyRow marks this line."
            GridExchangeCurrencyRow { }
        }
        GameLabel {
            objectName: "keys"
            width: page.width
            Component.onCompleted: text = "BtnByKeyCode notes the key " + String.fromCharCode(noted.keys[0]) + "."
            BtnByKeyCode { id: noted; keys: [Qt.Key_A] }
        }
    }
}
