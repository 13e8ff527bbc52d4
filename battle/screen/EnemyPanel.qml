import QtQuick
import Game

// The opponent: who it is, how it is, and what it is about to do.
Item {
    id: panel
    property alias visual: core
    property alias acts: action.latest
    property bool cleared                    // its place is needed for other news
    property real light: 1                   // on the figure and the room
    signal statesAsked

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
        lblName: name
        lblHP: health.source
        goShield: marks.shield
        goBarrier: marks.barrier
        goReflect: marks.reflect
        goEvileye: marks.evileye
        goPursuit: marks.pursuit
        goPNeedle: marks.needle
        goSkill: plan
        lblSkill: plannedMove
        goEnemySkill: action
        lblEnemySkill: action.label
        states: [states.m0, states.m1, states.m2, states.m3, states.m4, states.m5, states.m6]
        lblMoreStates: states.more
        onStruck: (weight, hasSign) => portrait.strike(weight, hasSign)
    }

    Item {
        id: frame
        width: panel.width
        height: panel.height
        opacity: panel.cleared ? 0 : 1
        Behavior on opacity { NumberAnimation { duration: Theme.fade } }

        Picture {
            visible: core.boss
            anchors { fill: parent; margins: -70; leftMargin: -200; rightMargin: -200 }
            texture: "frame_glow"
            fill: Picture.Stretch
            color: Qt.alpha(Theme.blood, 0.6)
        }
        BattlePortrait {
            id: portrait
            alive: hp.value > 0
            burns: core.lively
            breath: core.boss ? 4.2 : 3.3
            y: core.boss ? 16 : 40
            width: height * 0.8
            height: parent.height - y + (core.boss ? 40 : 8)
            anchors.horizontalCenter: parent.horizontalCenter
        }
        Rectangle {
            visible: opacity > 0
            anchors { fill: parent; margins: -2000 }     // a window may be wider
            color: Theme.night
            opacity: 1 - panel.light
        }
        Picture { id: crest; visible: core.boss; x: Theme.margin; width: 30; height: width; icon: "room_boss" }
        GameLabel {
            id: name
            opacity: action.visible && action.latest ? 0 : 1
            x: Theme.margin + (core.boss ? crest.width + 4 : 0)
            y: core.boss ? -1 : 2
            width: health.x - x - Theme.gap
            color: core.boss ? Theme.gold : Theme.bone
            font { pixelSize: core.boss ? Theme.textHeading : Theme.textLarge + 2; bold: true }
            style: Text.Outline
            styleColor: Theme.night
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: Theme.textSmall
            wrapMode: Text.NoWrap
            elide: Text.ElideMiddle
        }
        BattleHealth { id: health; x: parent.width - width - Theme.margin; y: 6 }
        BattleBar {
            id: hp
            x: Theme.margin
            y: 32
            width: parent.width - 2 * x
            height: core.boss ? 22 : 18
            color: core.boss ? Theme.ember : Theme.blood
            shield: health.shield
        }
        BattleBar {
            id: petrify
            visible: value > 0
            x: Theme.margin
            y: 48
            width: parent.width - 2 * x
            height: 8
            color: Theme.ash
        }
        StateIcons { id: states; objectName: "enemyStates"; x: Theme.margin; y: 54; onClicked: panel.statesAsked() }
        BattleMarks { id: marks; x: parent.width - width - Theme.margin; y: 56; onClicked: core.OnClickMarks() }
    }

    // The figure stays free: its deed stands in place of its name, its plan to the left, popups to the right
    ActionBanner {
        id: action
        x: Theme.margin
        y: -2
        height: 34
        most: health.x - x - Theme.gap
        color: Theme.blood
        opacity: latest ? frame.opacity : 0
    }
    BattlePopups {
        id: popups
        life: hp.to
        figure: core.lively ? panel.width / 2 + 105 - x : 0
        edge: 150
        x: parent.width - Theme.margin
        y: parent.height - 44
        opacity: frame.opacity
    }
    Picture {
        id: plan
        visible: false
        opacity: frame.opacity
        x: Theme.margin
        y: 96
        width: 132
        height: plannedMove.y + plannedMove.height + Theme.gap
        texture: "frame_field"
        border: 10
        color: Theme.ember
        GameLabel { x: 10; y: 4; color: Theme.ember; font.pixelSize: Theme.textSmall; text: L.s("LB-Battle-NextMove") }
        GameLabel { id: plannedMove; x: 10; y: 22; width: parent.width - 2 * x; lineHeight: 0.9; font.bold: true }
    }
}
