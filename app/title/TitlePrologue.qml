import QtQuick
import Game

// How it began. The lines are uncovered one after another, over the title's picture; a tap shows them all.
Item {
    id: page
    readonly property alias window: window
    readonly property alias body: body
    signal closed()
    anchors.fill: parent
    CancelOperation { onTargetAction: page.closed() }

    Rectangle { anchors.fill: parent; color: Theme.night; opacity: 0.74 }
    PointerArea { objectName: "uncover"; anchors.fill: parent; onClicked: window.clip = false }
    GameLabel {
        visible: window.clip && window.y + window.height < y
        anchors { horizontalCenter: parent.horizontalCenter; bottom: back.top; bottomMargin: Theme.gap }
        text: L.s("LB-Title-Uncover")
        color: Theme.ash
        font.pixelSize: Theme.textSmall
    }
    Item {
        id: window
        width: parent.width
        height: parent.height + 2 * Theme.row      // the first lines are there at once
        onVisibleChanged: clip = true

        GameLabel {
            id: body
            x: Theme.margin
            width: parent.width - 2 * x
            height: page.height - Theme.touch - 2 * Theme.margin
            verticalAlignment: Text.AlignVCenter
            horizontalAlignment: Text.AlignHCenter
            topPadding: Theme.margin
            lineHeight: 0.95
            fontSizeMode: Text.Fit
            minimumPixelSize: Theme.textSmall
            font { family: Fonts.heading; pixelSize: Theme.textHeading }
            style: Text.Outline
            styleColor: Theme.night
            text: L.s("TEXT_PROLOGUE")
        }
    }
    GameButton {
        id: back
        objectName: "closePrologue"
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: Theme.margin }
        width: 180
        text: L.s("LB-Title-Skip")
        onClicked: page.closed()
    }
}
