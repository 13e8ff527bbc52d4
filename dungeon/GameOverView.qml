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
    required property RunFacts facts
    signal closed
    signal reviveAsked
    signal resultAsked
    signal shareAsked
    signal commented(bool result)

    // It begins with the figures as one coloured block, which are drawn as a table in its place.
    Label {
        id: story
        visible: false
        onBodyChanged: {
            fate.text = view.facts.Fate()
            figures.read(view.facts)
        }
    }
    GamePanel {
        anchors { fill: parent; margins: Theme.margin }

        Picture { id: picture; x: Theme.margin; y: Theme.margin; width: 96; height: 120 }
        Column {
            id: who
            x: picture.x + picture.width + Theme.gap
            y: Theme.margin
            width: parent.width - x - Theme.margin
            spacing: 2
            GameHeading { width: parent.width; text: L.s("LB-End-Title") }
            GameLabel { id: summary; width: parent.width; font.bold: true }
            GameLabel { id: fate; objectName: "fate"; width: parent.width; color: Theme.wound; font.bold: true }
        }
        GameDivider { id: line; x: 20; y: who.y + Math.max(who.height, picture.height); width: parent.width - 2 * x }
        GameList {
            id: page
            x: 20
            anchors { top: line.bottom; bottom: buttons.top; bottomMargin: Theme.gap }
            width: parent.width - 2 * x + 10
            Column {
                width: page.width - 14
                spacing: Theme.gap
                RunFigures { id: figures; width: parent.width }
                GameDivider { width: parent.width; text: L.s("LB-End-Story") }
                GameLabel {
                    width: parent.width
                    font.pixelSize: Theme.textSmall
                    text: story.text.replace(/^[^]*?<\/color>/, "").trim()
                }
            }
        }
        Column {
            id: buttons
            x: 16
            y: parent.height - height - 16
            width: parent.width - 2 * x
            spacing: Theme.gap
            GameButtonRow {
                buttonHeight: Theme.touchLarge
                GameButton {
                    id: revive
                    objectName: "revive"
                    onClicked: view.reviveAsked()
                    onTextChanged: price.text = view.facts.RevivalPrice() || ""
                    Column {
                        visible: price.text
                        anchors { right: parent.right; rightMargin: 12; top: parent.top; topMargin: 6 }
                        spacing: -2
                        Picture { width: price.width; height: 24; icon: "cur_golden_shard" }
                        GameLabel { id: price; color: Theme.gold; font { pixelSize: Theme.textSmall; bold: true } }
                    }
                }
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
            GameButton {
                objectName: "closeRun"
                width: parent.width
                implicitHeight: Theme.touchLarge
                kind: GameButton.Primary
                text: L.s("LB-End-Close")
                onClicked: view.closed()
            }
        }
    }

    GameVeil {
        id: comment
        objectName: "comment"
        visible: false
        anchors { fill: parent; leftMargin: -view.parent.x; rightMargin: -view.parent.x }
        CancelOperation { onTargetAction: view.commented(false) }

        GamePanel {
            anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 60 }
            width: view.width - 48
            height: form.height + 2 * form.y
            Column {
                id: form
                x: 20
                y: 18
                width: parent.width - 2 * x
                spacing: Theme.gap
                GameHeading { width: parent.width; text: L.s("LB-End-LastWords") }
                GameLabel { width: parent.width; color: Theme.ash; text: L.s("LB-End-LastWordsHint") }
                GameTextField {
                    id: words
                    objectName: "lastWords"
                    width: parent.width
                    maximumLength: 60
                    onVisibleChanged: if (visible) forceActiveFocus(); else focus = false
                    onAccepted: view.commented(true)
                }
                GameButtonRow {
                    GameButton { objectName: "wordsCancel"; text: L.s("LB-End-ToLedger"); onClicked: view.commented(false) }
                    GameButton {
                        objectName: "wordsSend"
                        kind: GameButton.Primary
                        text: L.s(words.text ? "LB-End-Send" : "LB-End-SendNothing")
                        onClicked: view.commented(true)
                    }
                }
            }
        }
    }
}
