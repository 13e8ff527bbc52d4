import QtQuick
import Game

// Where to go next. The way leads up and away from the adventurer: its two next rooms lie under the thumb, what is
// behind them above.
Item {
    id: view
    readonly property alias manager: manager
    property alias background: manager.imgBG
    signal logAsked
    signal statesAsked
    signal roomStatesAsked

    component StateMark: RoomMark { small: true; width: 34 }

    RoomProgressManager {
        id: manager
        gridRooms: [here, nextLeft, nextRight, farLeft1, farLeft2, farRight1, farRight2]
        playerVisual: hero.visual
        floorThemeIcon: theme
        roomColorIcon: miasma
        thisRoomState: [state1.mark, state2.mark, state3.mark, state4.mark]
        goNewFloor: banner
        lblNewFloor: floor
        tfCampItem: camp
        skillPrefab: Component { SkillRow { } }
        gridSkillCDs: cooldowns
    }
    GridSmallSkillCDManager { id: cooldowns; gridList: skills; rowPrefab: Component { SmallSkill { } } }

    Row {
        id: far
        readonly property real card: (width - 3 * spacing) / 4
        x: Theme.margin
        y: near.y - height - Theme.gap
        width: parent.width - 2 * x
        height: 80
        spacing: Theme.gap
        RoomCard { id: farLeft1; far: true; width: far.card; height: far.height; objectName: "room3" }
        RoomCard { id: farLeft2; far: true; width: far.card; height: far.height; objectName: "room4" }
        RoomCard { id: farRight1; far: true; width: far.card; height: far.height; objectName: "room5" }
        RoomCard { id: farRight2; far: true; width: far.card; height: far.height; objectName: "room6" }
    }
    Row {
        id: near
        readonly property real card: (width - spacing) / 2
        x: Theme.margin
        y: here.y - height - Theme.gap
        width: parent.width - 2 * x
        height: Math.min(230, here.y - far.height - 3 * Theme.gap)
        spacing: Theme.gap
        RoomCard { id: nextLeft; width: near.card; height: near.height; objectName: "room1" }
        RoomCard { id: nextRight; width: near.card; height: near.height; objectName: "room2" }
    }
    HeroPanel {
        id: hero
        showsRoom: false                     // the card of the present room does
        width: parent.width
        y: foot.y - height - Theme.gap
        onLogAsked: view.logAsked()
        onStatesAsked: view.statesAsked()
    }
    RoomCard {
        id: here
        objectName: "room0"
        far: true
        isHere: true
        x: Theme.margin
        y: hero.y - 14
        width: signs.x - x
        height: 44
    }
    // What holds where the adventurer stands; a tap on a sign explains it.
    Row {
        id: signs
        x: parent.width - width - Theme.margin
        y: here.y
        Picture {
            id: theme
            objectName: "floorTheme"
            icon: "ui_warning"
            width: here.height
            height: width
            Button { anchors.fill: parent; onClicked: manager.OnClickFloorTheme() }
        }
        Picture {
            id: miasma
            objectName: "colorHere"
            icon: "ui_miasma"
            width: here.height
            height: width
            Button { anchors.fill: parent; onClicked: manager.OnClickRoomColor() }
        }
        Button {
            objectName: "statesHere"
            width: state1.visible ? stateMarks.width + Theme.gap : 0
            height: here.height
            onClicked: view.roomStatesAsked()
            Row {
                id: stateMarks
                anchors.centerIn: parent
                StateMark { id: state1 }
                StateMark { id: state2 }
                StateMark { id: state3 }
                StateMark { id: state4 }
            }
        }
    }
    Column {
        id: foot
        x: Theme.margin
        y: parent.height - height - Theme.gap
        width: parent.width - 2 * x
        spacing: Theme.gap
        Item {
            width: parent.width
            height: 44
            Row { id: skills; spacing: Theme.gap; height: parent.height }
            GameButton {
                objectName: "aboutCooldowns"
                anchors { right: parent.right; verticalCenter: parent.verticalCenter }
                small: true
                text: "?"
                onClicked: cooldowns.OnClickAbout()
            }
        }
        Item { id: camp; width: parent.width; height: children.length > 0 ? 56 : 0 }
    }

    Item {
        id: banner
        visible: false
        width: parent.width
        height: 90
        y: 20
        onVisibleChanged: if (visible) Motion.open(banner)
        Picture { anchors.fill: parent; texture: "frame_button"; border: 10; color: Theme.stone; opacity: 0.9 }
        GameHeading {
            id: floor
            anchors.centerIn: parent
            width: parent.width - 40
            horizontalAlignment: Text.AlignHCenter
            font.pixelSize: 30
        }
    }
}
