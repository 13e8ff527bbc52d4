pragma ComponentBehavior: Bound
import QtQuick
import Game

// Another player's adventurer sits by the wall. Two of four things can be done.
Item {
    id: view
    readonly property alias meeting: meeting

    component Answer: GameButton {
        required property int action
        kind: action < 2 ? GameButton.Plain : GameButton.Danger
        onClicked: meeting.OnClickAction(action)
    }

    ControllerMainMeetingChara {
        id: meeting
        imgStand: picture
        lblBody: body
        actionButtons: [request, alms, slay, steal]
    }

    Picture {
        id: picture
        anchors { horizontalCenter: parent.horizontalCenter; bottom: slab.top; bottomMargin: 4 }
        width: 300
        height: Math.min(320, view.height - slab.height - 3 * Theme.margin)
    }
    GamePanel {
        id: slab
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: Theme.margin }
        height: 116 + body.height

        GameLabel {
            id: body
            x: 20
            y: 20
            width: parent.width - 2 * x
            lineHeight: 1.2
            font.pixelSize: Theme.textLarge
        }
        GameButtonRow {
            x: Theme.margin
            y: parent.height - height - Theme.margin
            width: parent.width - 2 * x
            buttonHeight: Theme.touchLarge
            Answer { id: request; objectName: "askWork"; action: 0; text: L.s("LB-Meeting-Request") }
            Answer { id: alms; objectName: "askAlms"; action: 1; text: L.s("LB-Meeting-Alms") }
            Answer { id: slay; objectName: "slay"; action: 2; text: L.s("LB-Meeting-Slay") }
            Answer { id: steal; objectName: "slayAndRob"; action: 3; text: L.s("LB-Meeting-Steal") }
        }
    }
}
