import QtQuick
import Game

// The common shape of dialogs: a slab in the middle of the darkened screen, a text that scrolls when it is long, one or
// two buttons. `panel` is what the game switches, `face` what the player sees; `answered` tells of the buttons and of
// the back key.
Item {
    id: dialog
    anchors.fill: parent

    readonly property alias panel: panel
    readonly property alias face: face
    readonly property alias body: body
    readonly property alias ok: ok
    readonly property alias cancel: cancel
    property bool asks: true                     // two buttons
    property real lift                           // from the middle, off what a thumb goes on tapping
    property alias above: above.data             // of the text
    property alias below: below.data
    signal answered(bool result)
    signal opened

    Item {
        id: panel
        visible: false
        onVisibleChanged: if (visible) dialog.opened()
        CancelOperation { onTargetAction: dialog.answered(!dialog.asks) }
    }

    SoftFace {
        id: face
        of: panel
        anchors.fill: parent

        GameVeil { anchors.fill: parent }
        GamePanel {
            width: 450 - 4 * Theme.margin      // in every window, so that a resize leaves the text as it is fitted
            height: content.height + 44
            anchors { centerIn: parent; verticalCenterOffset: -dialog.lift }

            Column {
                id: content
                x: 24
                y: 22
                width: parent.width - 2 * x
                spacing: 18

                Column {
                    id: above
                    width: parent.width
                    visible: height > 0
                }
                GameList {
                    id: page
                    width: parent.width + 10                 // its bar stands beside the text
                    height: Math.min(body.height, dialog.height - 260 - above.height - below.height)
                    GameLabel {
                        id: body
                        property bool isLong         // not bound: the alignment lays the lines out anew
                        x: (content.width - width) / 2
                        horizontalAlignment: isLong ? Text.AlignLeft : Text.AlignHCenter
                        lineHeight: 1.2
                        onBodyChanged: {
                            page.vertical = 1
                            fit()
                        }

                        // As narrow as its number of lines allows, so that no word is left alone on the last one.
                        // Japanese lines end with a clause where that takes at most one line more.
                        function fit() {
                            width = content.width
                            lineEnd = Label.Phrases
                            isLong = lineCount > 3
                            if (isLong) return
                            const most = Math.min(lineCount + 1, 3)
                            lineEnd = Label.Clauses
                            if (lineCount > most || WidestPart() > width) lineEnd = Label.Phrases
                            const lines = lineCount, least = WidestPart()
                            for (let step = width / 4; step > 4 && lines > 1; step /= 2) {
                                width -= step
                                if (lineCount > lines || width < least) width += step
                            }
                        }
                    }
                }
                Column {
                    id: below
                    width: parent.width
                    visible: height > 0
                }
                Item {
                    id: buttons
                    readonly property real half: (width - 12) / 2
                    readonly property bool stacked:
                        dialog.asks && Math.max(ok.implicitWidth, cancel.implicitWidth) > half
                    width: parent.width
                    height: stacked ? 2 * ok.height + 10 : ok.height

                    GameButton {
                        id: ok
                        objectName: "ok"
                        kind: text.startsWith("<color=#F00>") ? GameButton.Danger
                            : text.includes("<color") ? GameButton.Plain : GameButton.Primary  // colours need the dark
                        words: kind === GameButton.Danger ? text.replace(/<\/?color[^>]*>/g, "") : text
                        width: buttons.stacked ? buttons.width : dialog.asks ? buttons.half
                             : Math.min(buttons.width, Math.max(buttons.half, implicitWidth))
                        x: buttons.stacked ? 0 : dialog.asks ? buttons.half + 12 : (buttons.width - width) / 2
                        onClicked: dialog.answered(true)
                    }
                    GameButton {
                        id: cancel
                        objectName: "cancel"
                        visible: dialog.asks
                        width: buttons.stacked ? buttons.width : buttons.half
                        y: buttons.stacked ? ok.height + 10 : 0
                        onClicked: dialog.answered(false)
                    }
                }
            }
        }
    }
}
