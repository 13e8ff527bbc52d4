import QtQuick
import Game

// Where to go next. The way leads up and away from the adventurer: its two next rooms lie under the thumb, what is
// behind them above.
Item {
    id: view
    readonly property alias manager: manager
    property alias background: manager.imgBG
    property int floor: 1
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
        lblNewFloor: newFloor
        tfCampItem: camp
        skillPrefab: Component { SkillRow { } }
        gridSkillCDs: cooldowns
    }
    GridSmallSkillCDManager { id: cooldowns; gridList: skills; rowPrefab: Component { SmallSkill { } } }

    Column {
        visible: !banner.visible && far.y > height
        y: (far.y - height) / 2
        width: parent.width
        GameLabel {
            anchors.horizontalCenter: parent.horizontalCenter
            font { pixelSize: Theme.textLarge; bold: true }
            text: L.s("LB-Run-Floor").replace("{0}", view.floor)
        }
        GameHeading {
            anchors.horizontalCenter: parent.horizontalCenter
            font.pixelSize: Theme.textTitle - 6
            text: L.s("LB-Room-Choose")
        }
    }
    Row {
        id: far
        readonly property real card: (width - 3 * spacing) / 4
        x: Theme.margin
        y: near.y - height - Theme.gap
        width: parent.width - 2 * x
        height: 88
        spacing: Theme.gap
        RoomCard { id: farLeft1; far: true; width: far.card; height: far.height; objectName: "room3" }
        RoomCard { id: farLeft2; far: true; width: far.card; height: far.height; objectName: "room4" }
        RoomCard { id: farRight1; far: true; width: far.card; height: far.height; objectName: "room5" }
        RoomCard { id: farRight2; far: true; width: far.card; height: far.height; objectName: "room6" }
    }
    Picture {
        anchors { fill: far; margins: -Theme.margin - view.parent.x; topMargin: 10; bottomMargin: -40 }
        fill: Picture.Stretch
        texture: "frame_mist"
        color: Qt.alpha(Theme.ash, 0.22)
    }
    Row {
        id: near
        readonly property real card: (width - spacing) / 2
        x: Theme.margin
        y: here.y - height
        width: parent.width - 2 * x
        height: Math.min(Math.max(240, view.height * 0.37), here.y - far.height - 3 * Theme.gap)
        spacing: Theme.gap
        RoomCard { id: nextLeft; width: near.card; height: near.height; objectName: "room1" }
        RoomCard { id: nextRight; width: near.card; height: near.height; objectName: "room2" }
    }
    TutorialHint { step: 2; textKey: "LB-Rooms-FirstHint"; y: far.y + (far.height - height) / 2; width: far.width }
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
            icon: "ui_floor_rule"
            width: 36
            height: here.height
            Button { anchors.fill: parent; onClicked: manager.OnClickFloorTheme() }
        }
        Picture {
            id: miasma
            objectName: "colorHere"
            width: here.height
            height: width
            Picture {
                anchors { fill: parent; margins: 6 }
                icon: "ui_miasma"
                color: Qt.tint(miasma.color, Qt.alpha(Theme.bone, 0.55))
            }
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
        Item { id: camp; objectName: "camp"; width: parent.width; height: childrenRect.height }
    }

    Item {
        id: banner
        visible: false
        width: parent.width
        height: 110
        y: Math.max(0, (far.y - height) / 2)
        onVisibleChanged: if (visible) Motion.open(banner)
        Picture {
            anchors { fill: parent; margins: -60; leftMargin: -200; rightMargin: -200 }
            texture: "frame_glow"
            fill: Picture.Stretch
            color: Theme.night
        }
        GameDivider { x: 60; y: 12; width: parent.width - 2 * x }
        GameLabel {
            id: newFloor
            anchors.centerIn: parent
            width: parent.width - 40
            horizontalAlignment: Text.AlignHCenter
            color: Theme.gold
            font { pixelSize: Theme.textTitle; bold: true }
            fontSizeMode: Text.HorizontalFit
            wrapMode: Text.NoWrap
        }
        GameDivider { x: 60; y: parent.height - height - 12; width: parent.width - 2 * x }
    }
}
