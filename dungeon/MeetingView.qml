import QtQuick
import Game

// Another player's adventurer sits by the wall. Two of four things can be done.
Item {
    id: view
    readonly property alias meeting: meeting

    ControllerMainMeetingChara { id: meeting; imgStand: picture; lblBody: body; actionButtons: [request, alms, slay, steal] }

    Picture {
        id: picture
        anchors { horizontalCenter: parent.horizontalCenter; bottom: slab.top; bottomMargin: 4 }
        width: 300
        height: Math.min(320, view.height - slab.height - 3 * Theme.margin)
    }
    GamePanel {
        id: slab
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: Theme.margin }
        height: 130 + body.height

        GameLabel { id: body; x: 20; y: 20; width: parent.width - 2 * x; lineHeight: 1.2; font.pixelSize: 18 }
        Row {
            id: answers
            x: 16
            y: parent.height - height - 16
            width: parent.width - 2 * x
            spacing: Theme.gap
            component Answer: GameButton { width: (answers.width - answers.spacing) / 2; implicitHeight: 56 }
            Answer { id: request; objectName: "askWork"; text: L.s("LB-Meeting-Request"); onClicked: meeting.OnClickAction(0) }
            Answer { id: alms; objectName: "askAlms"; text: L.s("LB-Meeting-Alms"); onClicked: meeting.OnClickAction(1) }
            Answer { id: slay; objectName: "slay"; kind: GameButton.Danger; text: L.s("LB-Meeting-Slay"); onClicked: meeting.OnClickAction(2) }
            Answer { id: steal; objectName: "slayAndRob"; kind: GameButton.Danger; text: L.s("LB-Meeting-Steal"); onClicked: meeting.OnClickAction(3) }
        }
    }
}
