pragma ComponentBehavior: Bound
import QtQuick
import Game

// What happens in a room: a picture, a text, one or two answers under the thumb. The first says no, the second yes; a
// single one is the first.
Item {
    id: view
    readonly property alias picture: picture
    readonly property alias body: body
    readonly property alias page: page
    readonly property alias support: support
    readonly property alias first: first
    readonly property alias second: second
    property RunFacts facts                  // with them, the health shows while one decides
    signal answered(bool result)

    // A scene is a whole view, whose dark edges run into the dark around it; a figure stands in the dungeon.
    readonly property bool isScene: picture.implicitWidth > picture.implicitHeight
    Rectangle {
        visible: view.isScene
        anchors { fill: parent; topMargin: -Theme.header; leftMargin: -view.parent.x; rightMargin: -view.parent.x }
        color: Theme.night
    }
    Picture {
        id: picture
        readonly property real room: (health.visible ? health.y : slab.y) - 4
        y: view.isScene ? (room - height) / 2 : room - height
        x: (view.width - width) / 2
        width: view.isScene ? height * implicitWidth / implicitHeight : view.width
        height: Math.min(room, view.isScene ? 350 : 380)
        onPictureChanged: Motion.appear(picture)

        component Edge: Rectangle {
            visible: view.isScene
            width: picture.width
            height: 56
            gradient: Gradient {
                GradientStop { position: 0; color: Theme.night }
                GradientStop { position: 1; color: Qt.alpha(Theme.night, 0) }
            }
        }
        Edge { }
        Edge { width: picture.height; x: (height - width) / 2; y: (width - height) / 2; rotation: -90 }
        Edge { width: picture.height; x: picture.width - (height + width) / 2; y: (width - height) / 2; rotation: 90 }
        Edge { y: picture.height - height; rotation: 180 }
    }
    GameBar {
        id: health
        objectName: "eventHealth"
        visible: view.facts
        x: Theme.margin
        y: slab.y - height - Theme.gap
        width: parent.width - 2 * x
        height: 24
        part: view.facts ? view.facts.health / view.facts.maxHealth : 0
        text: view.facts ? `HP ${view.facts.health}/${view.facts.maxHealth}` : ""
    }
    GamePanel {
        id: slab
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: Theme.margin }
        height: Math.min(view.height - 140, 116 + body.height + (support.text ? support.height + Theme.gap : 0))

        GameList {
            id: page
            x: 20
            y: 20
            width: parent.width - 2 * x + 10
            height: (support.text ? support.y : answers.y) - y - Theme.gap
            GameLabel { id: body; width: page.width - 14; lineHeight: 1.2; font.pixelSize: Theme.textLarge }
        }
        GameLabel {
            id: support
            x: 20
            y: answers.y - height - Theme.gap
            width: parent.width - 2 * x
            color: Theme.ash
        }
        GameButtonRow {
            id: answers
            x: Theme.margin
            y: parent.height - height - Theme.margin
            width: parent.width - 2 * x
            buttonHeight: Theme.touchLarge
            GameButton {
                id: first
                objectName: "answerNo"
                kind: second.visible ? GameButton.Plain : GameButton.Primary
                onClicked: view.answered(false)
            }
            GameButton { id: second; objectName: "answerYes"; kind: GameButton.Primary; onClicked: view.answered(true) }
        }
    }
}
