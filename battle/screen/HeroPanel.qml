import QtQuick
import Game

// The adventurer, with the room that both stand in.
Item {
    id: panel
    property alias visual: core
    property bool canEscape
    property bool showsRoom: true
    property bool asked: true                // what to do next
    property bool leaving                    // the escape shows in place of the skills
    property real light: 1                   // on what tells nothing of a death
    readonly property alias fell: fallen.visible
    property alias acts: action.latest
    signal statesAsked
    signal floorRuleAsked
    signal logAsked
    signal escapeAsked
    implicitHeight: 140

    BattlerVisualCore {
        id: core
        goShaker: frame
        popupTarget: popups
        popupPrefab: Component { BattlePopup { } }
        imgBattler: portrait.picture
        imgEffectPetrify: portrait.stone
        imgStrike: portrait.sign
        sliderHP: hp
        sliderPetrify: petrify
        sliderExp: experience
        lblExp: gained
        lblName: name
        lblHP: health.source
        goShield: marks.shield
        goBarrier: marks.barrier
        goReflect: marks.reflect
        goEvileye: marks.evileye
        goPursuit: marks.pursuit
        goPNeedle: marks.needle
        goEnemySkill: action
        lblEnemySkill: action.label
        goFallen: fallen
        lblFallen: cause
        states: [states.m0, states.m1, states.m2, states.m3, states.m4, states.m5, states.m6]
        lblMoreStates: states.more
        thisRoomState: [room0.mark, room1.mark, room2.mark]
        roomColorIcon: miasma.source
        roomThemeIcon: theme
        onStruck: (weight, hasSign) => portrait.strike(weight, hasSign)
    }

    Item {
        id: frame
        width: panel.width
        height: panel.height

        BattlePortrait {
            id: portrait
            x: Theme.margin
            y: 32
            width: 80
            height: 100
            alive: hp.value > 0
            burns: core.lively && !stone.visible && panel.showsRoom      // elsewhere the dead lie still
            opacity: fallen.visible && !burns ? 0.4 : 1
        }
        GameLabel {
            id: name
            visible: !(action.visible && action.latest)
            x: 104
            y: 34
            width: parent.width - x - Theme.margin - marks.width
            font { pixelSize: Theme.textLarge; bold: true }
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 13
            wrapMode: Text.NoWrap
            elide: Text.ElideMiddle
        }
        BattleMarks {
            id: marks
            objectName: "heroMarks"
            x: parent.width - width - Theme.margin
            y: 32
            onClicked: core.OnClickMarks()
        }
        BattleBar {
            id: hp
            x: 104
            y: 60
            width: parent.width - x - Theme.margin
            height: 26
            shield: health.shield
            BattleHealth { id: health; anchors.centerIn: parent }
        }
        BattleBar { id: petrify; visible: value > 0; x: 104; y: 55; width: hp.width; height: 8; color: Theme.ash }
        BattleBar { id: experience; x: 104; y: 88; width: hp.width; height: 8; color: Theme.gold }
        GameLabel {
            id: gained
            objectName: "experience"
            opacity: panel.light
            anchors { horizontalCenter: portrait.horizontalCenter; bottom: portrait.bottom; bottomMargin: 2 }
            font.pixelSize: Theme.textSmall
            color: Theme.gold
            style: Text.Outline
            styleColor: Theme.night
            wrapMode: Text.NoWrap
        }
        StateIcons {
            id: states
            objectName: "heroStates"
            opacity: panel.light
            x: 104
            y: 98
            dimsEnding: panel.asked
            onClicked: panel.statesAsked()
        }
    }

    GameButton {
        id: log
        objectName: "log"
        opacity: panel.light
        x: parent.width - width - Theme.margin
        y: 97
        width: Theme.touch
        small: true
        icon: "ui_log"
        onClicked: panel.logAsked()
    }
    GameButton {
        objectName: "toEscape"
        visible: panel.canEscape && !fallen.visible
        x: parent.width - width - Theme.margin
        y: -14
        small: true
        icon: panel.leaving ? "ui_right" : "ui_exit"
        text: L.s(panel.leaving ? "LB-Run-Skills" : "LB-Battle-Escape")
        onClicked: panel.escapeAsked()
    }
    Row {
        visible: panel.showsRoom
        opacity: panel.light
        x: Theme.margin
        y: -7
        height: Theme.touchSmall
        spacing: Theme.gap
        MiasmaMark { id: miasma; name: core.miasma; named: !room0.visible; onClicked: core.OnClickRoomColor() }
        Picture {
            id: theme
            objectName: "floorRule"
            width: 28
            height: 28
            anchors.verticalCenter: parent.verticalCenter
            icon: "ui_floor_rule"
            PointerArea { anchors { fill: parent; margins: -Theme.gap } onClicked: panel.floorRuleAsked() }
        }
        RoomStateMark { id: room0; named: !room1.visible; onClicked: core.OnClickRoomState(0) }
        RoomStateMark { id: room1; named: false; onClicked: core.OnClickRoomState(1) }
        RoomStateMark { id: room2; named: false; onClicked: core.OnClickRoomState(2) }
    }
    BattlePopups { id: popups; z: 1; life: hp.to; sideways: true; x: log.x - 4; y: 128 }
    ActionBanner { id: action; x: 102; y: 24; height: 34; most: parent.width - x - Theme.margin; color: Theme.leather }
    Picture {
        id: fallen
        visible: false
        x: 104
        y: 30
        width: parent.width - x - Theme.margin
        height: 66
        texture: "frame_field"
        border: 10
        color: Theme.blood
        onVisibleChanged: if (visible) Motion.open(cause)     // the field hides at once what it covers
        GameLabel {
            id: cause
            anchors { fill: parent; margins: 8 }
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
            font { pixelSize: Theme.textLarge; bold: true }
            fontSizeMode: Text.Fit
            minimumPixelSize: 12
        }
    }
}
