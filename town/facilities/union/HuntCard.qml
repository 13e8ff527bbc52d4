import QtQuick
import Game

// One of the two hunts: its landscape, its name, and what a tap does.
GameRow {
    id: card
    property alias landscape: picture.texture
    property alias emblem: emblem.icon
    property alias hint: hint.text
    readonly property alias label: binding
    width: parent ? parent.width : 0
    height: picture.height + words.height + 3 * Theme.gap
    SoundThrower { castWhenClick: true; thisSound: SoundThrower.OK }

    Picture { id: picture; x: 4; y: 4; width: parent.width - 2 * x; height: 130; fill: Picture.Crop }
    Picture { id: emblem; anchors.centerIn: picture; width: 2 * Theme.icon; height: width }
    Column {
        id: words
        anchors { left: parent.left; right: arrow.left; top: picture.bottom }
        anchors { margins: Theme.gap; leftMargin: Theme.margin }
        GameLabel {
            objectName: "label"
            width: parent.width
            font { pixelSize: Theme.textHeading; bold: true }
            AttachVisualText { id: binding; useLang: false }
        }
        GameLabel { id: hint; width: parent.width; color: Theme.ash; font.pixelSize: Theme.textSmall }
    }
    Picture {
        id: arrow
        anchors { right: parent.right; rightMargin: Theme.gap; verticalCenter: words.verticalCenter }
        width: Theme.iconSmall
        height: width
        icon: "ui_next"
        color: Theme.ember
    }
}
