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

    // Who it was; then the score, and whether it is the best
    Label {
        id: summary
        readonly property string who: text.split("\n")[0]
        readonly property string score: text.slice(who.length + 1).replace(best, "")
        readonly property string best: text.match(/<color.*$/)?.[0] ?? ""
        visible: false
    }
    // It begins with the figures as one coloured block, which are drawn as a table in its place.
    Label {
        id: story
        visible: false
        onBodyChanged: {
            const cause = `\n<size=${Theme.textBody}><color=${Theme.ash}>$1</color></size>`
            fate.text = view.facts.Fate().replace(/\n(.*)/, cause)
            fate.honoured = view.facts.IsHonoured()
            figures.read(view.facts)
        }
    }
    GamePanel {
        anchors { fill: parent; margins: Theme.margin }

        GameList {
            id: page
            anchors { fill: parent; margins: 8; bottomMargin: parent.height - buttons.y + Theme.gap }
            onVisibleChanged: contentY = 0

            // The dead lie in state
            Picture {
                anchors { horizontalCenter: parent.horizontalCenter; verticalCenter: picture.verticalCenter }
                width: 400
                height: 210
                fill: Picture.Stretch
                texture: "frame_glow"
                color: Qt.alpha(fate.honoured ? Theme.gold : fate.text ? Theme.blood : Theme.steel, 0.45)
            }
            Picture { id: picture; anchors.horizontalCenter: parent.horizontalCenter; width: 120; height: 150 }
            Column {
                x: 12
                y: picture.height
                width: page.width - 2 * x
                GameLabel {
                    width: parent.width
                    horizontalAlignment: Text.AlignHCenter
                    font { pixelSize: Theme.textLarge; bold: true }
                    text: summary.who
                }
                GameHeading {
                    id: fate
                    property bool honoured
                    objectName: "fate"
                    width: parent.width
                    horizontalAlignment: Text.AlignHCenter
                    wrapMode: Text.Wrap
                    color: honoured ? Theme.gold : Theme.wound
                    font.pixelSize: Theme.textHeading + 2
                    GameHeading {
                        visible: !fate.text
                        anchors.fill: parent
                        horizontalAlignment: Text.AlignHCenter
                        text: L.s("LB-End-Title")
                    }
                }
                GameDivider {
                    id: record
                    objectName: "record"
                    width: parent.width
                    height: text ? 48 : 24
                    text: summary.best
                    font.pixelSize: glow.visible ? Theme.textTitle : Theme.textBody
                    Picture {                    // around the score, too
                        id: glow
                        visible: summary.best && /[1-9]/.test(summary.score)
                        z: -1
                        anchors { centerIn: parent; verticalCenterOffset: 24 }
                        width: 340
                        height: 150
                        fill: Picture.Stretch
                        texture: "frame_glow"
                        color: Qt.alpha(Theme.ember, 0.4)
                    }
                    SequentialAnimation {        // it comes when the rest has been seen
                        running: view.visible && summary.best
                        NumberAnimation { target: record; property: "scale"; from: 0; to: 0; duration: 2 * Theme.fade }
                        NumberAnimation {
                            target: record
                            property: "scale"
                            to: 1
                            duration: 2 * Theme.open
                            easing { type: Easing.OutBack; overshoot: 2.5 }
                        }
                        onStopped: record.scale = 1
                    }
                }
                Row {
                    width: parent.width
                    RunSum { width: parent.width * 0.27; told: L.s("LB-Figure-FLOOR") + view.facts.floor }
                    RunSum { width: parent.width * 0.46; told: summary.score; size: Theme.textTitle }
                    RunSum { width: parent.width * 0.27; told: L.s("LB-Figure-KILLTOTAL") + figures.slain }
                }
                GameDivider { width: parent.width; height: 32; visible: figures.height }
                RunFigures { id: figures; width: parent.width }
                GameDivider { width: parent.width; height: 44; text: L.s("LB-End-Story") }
                GameLabel {
                    width: parent.width
                    font.pixelSize: Theme.textSmall
                    text: story.text.replace(/^[^]*?<\/color>/, "").replace(cause, "").trim()
                    readonly property var cause: RegExp(`\n${L.s("NM-DeathCause")}: .*\n`)  // it stands above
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
