import QtQuick
import Game

// How it began. The lines are uncovered one after another, over the title's picture.
Item {
    id: page
    readonly property alias window: window
    readonly property alias body: body
    signal closed()
    anchors.fill: parent
    CancelOperation { onTargetAction: page.closed() }

    Rectangle { anchors.fill: parent; color: Theme.night; opacity: 0.68 }
    Item {
        id: window
        width: parent.width
        height: parent.height
        clip: true

        GameLabel {
            id: body
            x: 30
            width: parent.width - 60
            height: page.height - Theme.touch - 2 * Theme.margin
            verticalAlignment: Text.AlignVCenter
            horizontalAlignment: Text.AlignHCenter
            topPadding: Theme.margin
            lineHeight: 0.95
            fontSizeMode: Text.Fit
            minimumPixelSize: Theme.textSmall
            font.pixelSize: 20
            style: Text.Outline
            styleColor: Theme.night
            text: L.s("TEXT_PROLOGUE")
        }
    }
    GameButton {
        objectName: "closePrologue"
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: Theme.margin }
        width: 180
        text: L.s("LB-Title-Skip")
        onClicked: page.closed()
    }
}
