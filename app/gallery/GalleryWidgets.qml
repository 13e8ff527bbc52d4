pragma ComponentBehavior: Bound
import QtQuick
import Game

// What stands inside a label, a row or a button.
Column {
    id: page
    required property ExhibitGallery gallery
    spacing: 2 * Theme.gap

    component Card: GameRow {
        property alias text: caption.text
        width: page.width
        height: Theme.touchSmall
        onClicked: page.gallery.TellLastTouched(touched)
        GameLabel { id: caption; anchors.centerIn: parent }
    }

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
        Repeater {
            model: ["English", "Korean", "Russian"]
            GameButton {
                required property string modelData
                objectName: modelData
                text: modelData
                onClicked: page.gallery.ShowAs(modelData, sample)
            }
        }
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
                rowPrefab: Component { Card { objectName: "simple"; text: "GridSimpleRow"; GridSimpleRow { } } }
            }
        }
        Card { objectName: "flex"; text: "FlexTouchBehavior"; FlexTouchBehavior { } }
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
