import QtQuick
import Game

// How it began. The lines come out of the dark one after another, and with them the picture behind.
Item {
    id: page
    readonly property alias window: window
    readonly property alias body: body
    signal closed()
    anchors.fill: parent
    CancelOperation { onTargetAction: page.closed() }

    Rectangle { anchors.fill: parent; color: Theme.night; opacity: 0.82 }
    Item {
        id: window
        width: parent.width
        height: parent.height
        clip: true

        GameLabel {
            id: body
            x: 30
            width: parent.width - 60
            height: page.height - edge.height
            verticalAlignment: Text.AlignVCenter
            horizontalAlignment: Text.AlignHCenter
            topPadding: Theme.margin
            lineHeight: 1.2
            fontSizeMode: Text.Fit
            minimumPixelSize: Theme.textSmall
            font.pixelSize: 18
            text: L.s("TEXT_PROLOGUE")
        }
        Rectangle {
            id: edge
            width: parent.width
            height: 110
            anchors.bottom: parent.bottom
            gradient: Gradient {
                GradientStop { position: 0; color: "transparent" }
                GradientStop { position: 1; color: Theme.night }
            }
        }
    }
    Rectangle {                                              // what is not uncovered yet
        width: parent.width
        anchors { top: window.bottom; bottom: parent.bottom }
        color: Theme.night
    }
    GameButton {
        objectName: "closePrologue"
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: Theme.margin }
        width: 180
        text: L.s("LB-Title-Skip")
        onClicked: page.closed()
    }
}
