pragma ComponentBehavior: Bound
import QtQuick
import Game

// Shown while the dungeon opens, and in the town for a place on the map.
Item {
    id: view
    readonly property alias visuals: visuals
    property bool closable: false  // by a tap or the back key
    readonly property real footing: height * 0.48  // on which the adventurer stands, in windows of any shape
    property real aloft: closable ? 0 : 1    // 1: the adventurer hangs in the shaft, 0: stands on the ground
    property real hanging: closable ? 0 : 1   // 1: the rope reaches down there, 0: it has been pulled up
    visible: false
    onVisibleChanged: if (visible && aloft) descent.start()

    function isLit(goal) { return Qt.colorEqual(goal.color, "white") }

    SequentialAnimation {  // over before the window closes, at any speed of the game
        id: descent
        NumberAnimation { target: view; property: "aloft"; to: 0; duration: 1000; easing.type: Easing.InOutSine }
        ScriptAction { script: Motion.settle(adventurer) }
        NumberAnimation { target: view; property: "hanging"; to: 0; duration: 550; easing.type: Easing.InSine }
    }
    DungeonImageVisuals {
        id: visuals
        held: ground.pressed
        lblName: name
        lblBody: body
        imgBody: picture
        imgAdventurer: adventurer
        lblTips: tip
        imgJob: job
        lblJobName: jobName
        imgIcon25F: bossIcon
        lblIcon25F: boss
        imgIcon100F: bottomIcon
        lblIcon100F: bottom
    }
    CancelOperation { enabled: view.closable; onTargetAction: visuals.CloseWindow() }

    PointerArea {
        id: ground
        objectName: "opening"
        anchors.fill: parent
        cover: true
        onClicked: if (view.closable) visuals.CloseWindow()
    }
    Picture {
        id: picture
        y: 0.8 * height * view.aloft
        width: parent.width
        height: parent.height
        fill: Picture.Crop
        Rectangle {  // the shaft, out of which the vault comes into sight
            y: -parent.y
            width: parent.width
            height: 2.2 * parent.y
            gradient: Gradient {
                GradientStop { position: 0.45; color: Theme.night }
                GradientStop { position: 1; color: Qt.alpha(Theme.night, 0) }
            }
        }
        Repeater {  // its stones, lit by the adventurer's lamp
            id: shaft
            readonly property int columns: Math.min(2 * Math.ceil(view.width / 180) + 1, 11)
            model: view.aloft ? columns * Math.ceil(view.height / 55) : 0
            Picture {
                required property int index
                readonly property int course: Math.floor(index / shaft.columns)  // from below
                readonly property real aside: index % shaft.columns - (shaft.columns - 1 + course % 2) / 2
                x: parent.width / 2 + 90 * aside - 44
                y: -44 * course
                width: 88
                height: 42
                texture: "frame_card"
                border: 8
                color: Qt.alpha(Theme.iron, Math.min(0.9, (course + 1) / 5) * (1 - Math.abs(aside) / 6))
            }
        }
    }
    Item {
        anchors.fill: parent
        transformOrigin: Item.Top
        rotation: 3 * view.aloft * Math.sin(8 * view.aloft)  // degrees
        Rectangle {
            id: rope
            objectName: "rope"
            visible: view.hanging
            anchors.horizontalCenter: parent.horizontalCenter
            y: (view.hanging - 1) * (height + loop.height)
            width: 6
            height: adventurer.y + 0.3 * adventurer.height
            gradient: Gradient {
                orientation: Gradient.Horizontal
                GradientStop { position: 0.2; color: Qt.darker(Theme.ember, 1.5) }
                GradientStop { position: 1; color: Theme.night }
            }
            Repeater {  // its strands
                model: view.hanging ? Math.ceil(view.height / 30) : 0
                Rectangle {
                    required property int index
                    y: rope.height - 8 * (index + 1)
                    width: 6
                    height: 2
                    rotation: -35
                    color: Qt.alpha(Theme.night, 0.6)
                }
            }
            Rectangle {
                id: loop
                anchors { horizontalCenter: parent.horizontalCenter; top: parent.bottom; topMargin: -4 }
                width: 26
                height: 36
                radius: width / 2
                color: "transparent"
                border { width: 5; color: Qt.darker(Theme.ember, 1.8) }
            }
        }
        Picture {
            anchors { fill: adventurer; margins: -70 }
            visible: adventurer.texture
            texture: "frame_glow"
            color: Qt.alpha(Theme.gold, 0.5)
        }
        Picture {
            id: adventurer
            anchors.horizontalCenter: parent.horizontalCenter
            transformOrigin: Item.Bottom
            y: Math.min(view.footing, about.y) - height - 0.16 * view.height * view.aloft
            width: 0.8 * height
            height: parent.height * 0.32
        }
    }
    Rectangle {
        anchors.fill: parent
        gradient: Gradient {
            GradientStop { position: 0; color: Qt.alpha(Theme.night, 0.5) }
            GradientStop { position: 0.3; color: Qt.alpha(Theme.night, 0.1) }
            GradientStop { position: 0.52; color: Qt.alpha(Theme.night, 0.8) }
            GradientStop { position: 1; color: Qt.alpha(Theme.night, 0.92) }
        }
    }
    Column {
        id: about
        anchors {
            horizontalCenter: parent.horizontalCenter
            bottom: tip.top
            bottomMargin: Math.max(24, Math.min(70, tip.y - height - view.footing))
        }
        width: Math.min(parent.width, Theme.column) - 4 * Theme.margin
        spacing: 2 * Theme.gap
        GameHeading {
            id: name
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
            font.pixelSize: Theme.textTitle + 8
            fontSizeMode: Text.HorizontalFit
            style: Text.Outline
            styleColor: Theme.night
        }
        GameDivider { width: parent.width }
        GameLabel { id: body; width: parent.width; horizontalAlignment: Text.AlignHCenter }
        Item {
            visible: jobName.text
            width: parent.width
            height: 124
            Picture { anchors.fill: parent; texture: "frame_card"; border: 8; color: Qt.lighter(Theme.leather, 1.4) }
            Picture { id: job; x: Theme.gap; y: Theme.gap; width: 108; height: width }
            GameHeading { id: jobName; x: 130; y: Theme.gap; width: parent.width - x }
            Grid {
                x: jobName.x
                y: 44
                columns: 2
                columnSpacing: Theme.gap
                verticalItemAlignment: Grid.AlignVCenter
                Picture { id: bossIcon; width: Theme.iconSmall; height: width; icon: "room_dungeon_boss" }
                GameLabel { id: boss; text: L.s(view.isLit(boss) ? "LB-Create-ClearedBoss" : "LB-Create-BossAlive") }
                Picture { id: bottomIcon; width: Theme.iconSmall; height: width; icon: "ui_star" }
                GameLabel {
                    id: bottom
                    text: L.s(view.isLit(bottom) ? "LB-Create-Cleared100F" : "LB-Create-100FAhead")
                }
            }
        }
    }
    GameLabel {
        id: tip
        anchors { left: parent.left; right: parent.right; bottom: hint.top; margins: 2 * Theme.margin }
        horizontalAlignment: Text.AlignHCenter
        color: Theme.ash
        style: Text.Outline
        styleColor: Theme.night
    }
    GameLabel {
        id: hint
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: Theme.margin }
        color: Theme.ash
        font.pixelSize: Theme.textSmall
        text: L.s(view.closable ? "LB-Run-TapToClose" : "LB-Run-HoldToRead")
    }
}
