import QtQuick
import Game

// An adventurer who waits at the rope, or the free place for a new one.
GameRow {
    id: row
    objectName: vacant.visible ? "newAdventurer" : "adventurer"
    width: parent ? parent.width : 0
    height: 76

    GridNewSelectCharaRow {
        id: logic
        imgJob: job
        lblName: name
        lblJobDungeon: whereabouts
        lblState: mark
        gmoSelect: taken
        gmoAdd: vacant
    }

    Item {
        id: taken
        anchors.fill: parent

        Picture { x: 4; y: 2; width: 58; height: 72; AttachVisualRawImage { id: job } }
        Row {
            id: heading
            x: 68
            y: 6
            width: buttons.x - x - Theme.gap
            spacing: Theme.gap
            GameLabel {
                objectName: "name"
                width: Math.min(implicitWidth, heading.width - (state.text ? state.width + heading.spacing : 0))
                wrapMode: Text.NoWrap
                elide: Text.ElideRight
                font.bold: true
                AttachVisualText { id: name; useLang: false }
            }
            GameLabel {
                id: state
                objectName: "state"
                y: 3
                color: Theme.wound
                font { pixelSize: Theme.textSmall; bold: true }
                AttachVisualText { id: mark; useLang: false }
            }
        }
        GameLabel {
            objectName: "whereabouts"
            x: heading.x
            y: 30
            width: heading.width
            color: Theme.ash
            font.pixelSize: Theme.textSmall
            wrapMode: Text.NoWrap
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: Theme.textTiny
            AttachVisualText { id: whereabouts; useLang: false }
        }
        Row {
            id: buttons
            anchors { right: parent.right; rightMargin: Theme.gap; verticalCenter: parent.verticalCenter }
            Button {
                objectName: "delete"
                width: Theme.touchSmall
                height: width
                onClicked: logic.OnClickDelete()
                Picture { anchors { fill: parent; margins: 11 } icon: "ui_delete" }
            }
            GameButton {
                objectName: "resume"
                kind: GameButton.Primary
                small: true
                text: L.s(logic.isOver ? "LB-Town-SeeEnd" : "LB-Town-Resume")
                onClicked: logic.Tap()
            }
        }
    }

    Item {
        id: vacant
        anchors.fill: parent

        Picture { x: 16; anchors.verticalCenter: parent.verticalCenter; width: 34; height: 34; icon: "ui_plus" }
        GameLabel {
            x: 68
            width: hire.x - x - Theme.gap
            anchors.verticalCenter: parent.verticalCenter
            text: L.s("LB-Town-EmptySlot")
        }
        GameButton {
            id: hire
            anchors { right: parent.right; rightMargin: Theme.gap; verticalCenter: parent.verticalCenter }
            width: 96
            kind: row.y === 0 ? GameButton.Primary : GameButton.Plain   // with nobody above, hiring is the thing to do
            small: true
            text: L.s("LB-Town-New")
            onClicked: logic.OnClickAddNew()
        }
    }
}
