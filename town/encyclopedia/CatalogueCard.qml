import QtQuick
import Game

// The way into one catalogue, and how much of it the player has met.
GameRow {
    id: card
    required property DictListManager lists
    required property int catalogue
    property alias icon: picture.icon
    property alias text: name.text
    property int opened
    property int total
    width: parent.width
    height: 80

    function count() {
        opened = lists.Opened(catalogue)
        total = lists.Total(catalogue)
    }
    onVisibleChanged: if (visible) count()
    Component.onCompleted: count()
    SoundThrower { castWhenClick: true; thisSound: SoundThrower.OK }

    Picture { id: picture; x: 12; y: 14; width: Theme.icon; height: width }
    GameLabel { id: name; x: bar.x; y: 12; font { pixelSize: Theme.textBody + 2; bold: true } }
    GameLabel {
        objectName: "met"
        anchors { right: bar.right; baseline: name.baseline }
        text: card.opened + "/" + card.total
        color: Theme.gold
    }
    GameBar {
        id: bar
        x: 74
        y: 46
        width: card.width - x - 44
        color: Theme.ember
        part: card.opened / (card.total || 1)
    }
    Picture { x: card.width - 32; y: 30; width: 18; height: 18; icon: "ui_next"; color: Theme.ash }
}
