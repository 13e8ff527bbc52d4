import QtQuick
import Game

// The end of a run: who it was, how it went, and what can still be done. The last words are asked for at the end.
Item {
    id: view
    readonly property alias picture: picture
    readonly property alias summary: summary
    readonly property alias story: story
    readonly property alias revive: revive
    readonly property alias result: result
    readonly property alias share: share
    readonly property alias comment: comment
    readonly property alias words: words
    signal closed
    signal reviveAsked
    signal resultAsked
    signal shareAsked
    signal commented(bool result)

    Picture {
        id: picture
        anchors.horizontalCenter: parent.horizontalCenter
        width: 200
        height: 190
    }
    GamePanel {
        anchors { fill: parent; margins: Theme.margin; topMargin: 176 }

        GameHeading { id: title; x: 20; y: 16; width: parent.width - 2 * x; horizontalAlignment: Text.AlignHCenter; text: L.s("LB-End-Title") }
        GameLabel {
            id: summary
            x: 20
            anchors.top: title.bottom
            anchors.topMargin: 4
            width: parent.width - 2 * x
            horizontalAlignment: Text.AlignHCenter
            font { pixelSize: 18; bold: true }
        }
        GameDivider { id: line; x: 20; anchors.top: summary.bottom; width: parent.width - 2 * x }
        GameList {
            id: page
            x: 20
            anchors { top: line.bottom; bottom: buttons.top; bottomMargin: Theme.gap }
            width: parent.width - 2 * x + 10
            GameLabel { id: story; width: page.width - 14; lineHeight: 1.15; color: Theme.ash }
        }
        Column {
            id: buttons
            x: 16
            y: parent.height - height - 16
            width: parent.width - 2 * x
            spacing: Theme.gap
            GameButtonRow {
                buttonHeight: 52
                GameButton { id: revive; objectName: "revive"; onClicked: view.reviveAsked() }
                GameButton {
                    id: result
                    objectName: "result"
                    icon: "ui_ranking"
                    text: L.s("LB-Versus-Result")
                    onClicked: view.resultAsked()
                }
                GameButton {
                    id: share
                    objectName: "share"
                    icon: "ui_share"
                    text: L.s("LB-End-Share")
                    onClicked: view.shareAsked()
                }
            }
            GameButton { objectName: "closeRun"; width: parent.width; implicitHeight: 56; kind: GameButton.Primary; text: L.s("LB-End-Close"); onClicked: view.closed() }
        }
    }

    GameVeil {
        id: comment
        objectName: "comment"
        visible: false
        anchors.fill: parent
        CancelOperation { onTargetAction: view.commented(false) }

        GamePanel {
            anchors { left: parent.left; right: parent.right; top: parent.top; margins: 24; topMargin: 60 }
            height: 200
            GameHeading { x: 20; y: 18; width: parent.width - 2 * x; text: L.s("LB-End-LastWords") }
            GameTextField { id: words; objectName: "lastWords"; x: 20; y: 62; width: parent.width - 2 * x; maximumLength: 60 }
            Row {
                x: 20
                y: parent.height - height - 18
                spacing: Theme.gap
                GameButton { objectName: "wordsCancel"; width: 130; text: L.s("WORD_CANCEL"); onClicked: view.commented(false) }
                GameButton { objectName: "wordsSend"; width: 220; kind: GameButton.Primary; text: L.s("LB-End-Send"); onClicked: view.commented(true) }
            }
        }
    }
}
