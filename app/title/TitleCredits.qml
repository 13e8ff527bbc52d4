import QtQuick
import Game

// Everybody to thank, rolling by.
Item {
    id: page
    signal closed()
    anchors.fill: parent
    CancelOperation { onTargetAction: page.closed() }
    SpecialThanksController { scroll: roll; lblBody: thanks; txtThanks: "thanks" }

    Rectangle { anchors.fill: parent; color: Theme.night; opacity: 0.82 }
    ScrollView {
        id: roll
        objectName: "credits"
        anchors { fill: parent; bottomMargin: 80 }
        Column {
            x: Theme.margin
            width: page.width - 2 * x
            topPadding: 120
            bottomPadding: 300
            GameLabel {
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
                lineHeight: 1.15
                color: Theme.gold
                font { family: Fonts.heading; pixelSize: Theme.textTitle }
                AttachVisualText { id: thanks; useLang: false }
            }
        }
    }
    GameButton {
        objectName: "closeCredits"
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: Theme.margin }
        width: 180
        text: L.s("LB-Title-Skip")
        onClicked: page.closed()
    }
}
