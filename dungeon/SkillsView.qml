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
    UsingSkillListManager { id: skills; gridList: rows; rowPrefab: Component { SkillRow { } } }

    GamePanel {
        anchors { fill: parent; margins: Theme.margin; topMargin: 100 }

        Column { id: rows; x: 14; y: 16; width: parent.width - 2 * x; spacing: 4 }
        GameHeading { id: name; x: 20; y: 334; width: parent.width - 90 }
        GameLabel { id: cooldown; x: 20; y: 362; color: Theme.frost }
        PointerArea {
            objectName: "star"
            x: parent.width - width - 14
            y: 330
            width: Theme.touch
            height: Theme.touch
            onClicked: visual.OnClickStar()
            GameLabel { id: star; anchors.centerIn: parent; text: "★"; font.pixelSize: 34 }
        }
        GameList {
            id: page
            x: 20
            y: 390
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
