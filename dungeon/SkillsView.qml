import QtQuick
import Game

// The adventurer's skills, one of them in detail; the star keeps it from being replaced.
GameVeil {
    id: view
    readonly property alias list: skills
    readonly property alias visual: visual
    signal closed
    visible: false
    CancelOperation { onTargetAction: view.closed() }

    SkillVisualManager { id: visual; lblName: name; lblCooldown: cooldown; lblDesc: body; lblStar: star }
    UsingSkillListManager { id: skills; gridList: rows; scrollForInit: hand; rowPrefab: Component { SkillRow { } } }

    GamePanel {
        anchors { top: parent.top; bottom: parent.bottom; margins: Theme.margin; topMargin: 100 }
        x: (view.width - width) / 2
        width: Math.min(view.width, Theme.column) - 2 * Theme.margin

        GameList {
            id: hand
            x: Theme.margin
            y: 16
            width: parent.width - 2 * x
            height: Math.min(rows.height, parent.height - 300)
            Column { id: rows; width: hand.width; spacing: 2 }
        }
        GameDivider { id: line; x: 20; y: hand.y + hand.height + 4; width: parent.width - 2 * x }
        GameHeading {
            id: name
            x: 20
            y: line.y + line.height
            width: protect.x - x
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: Theme.textSmall
        }
        Row {
            x: 20
            y: name.y + 30
            spacing: 6
            GameLabel { color: Theme.ash; text: L.s("WORD_COOLDOWN") }
            GameLabel { id: cooldown; color: Theme.frost }
        }
        PointerArea {
            id: protect
            objectName: "star"
            x: parent.width - width - Theme.margin
            y: name.y
            width: Theme.row
            height: Theme.touchLarge
            onClicked: visual.OnClickStar()
            GameLabel { id: star; x: (parent.width - width) / 2; y: -8; text: "★"; font.pixelSize: Theme.textTitle }
            GameLabel {
                anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
                color: Theme.ash
                font.pixelSize: Theme.textSmall
                text: L.s("LB-Offer-Protect")
            }
        }
        GameList {
            id: page
            x: 20
            y: name.y + 58
            width: parent.width - 30
            height: close.y - y - Theme.gap
            GameLabel { id: body; width: page.width - 14 }
        }
        GameButton {
            id: close
            objectName: "closeSkills"
            x: 14
            y: parent.height - height - 14
            width: parent.width - 2 * x
            implicitHeight: Theme.touchLarge
            kind: GameButton.Primary
            text: L.s("WORD_CLOSE")
            onClicked: view.closed()
        }
    }
}
