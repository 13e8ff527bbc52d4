import QtQuick
import Game

// The opponent: who it is, how it is, and what it is about to do.
Item {
    id: panel
    property alias visual: core
    property alias acts: action.latest
    signal statesAsked

    BattlerVisualCore {
        id: core
        goShaker: frame
        popupTarget: popups
        popupPrefab: Component { BattlePopup { } }
        imgBattler: portrait.picture
        imgEffectPetrify: portrait.stone
        sliderHP: hp
        sliderPetrify: petrify
        lblName: name
        lblHP: health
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
        onStruck: portrait.wound()
    }

    Item {
        id: frame
        width: panel.width
        height: panel.height

        BattlePortrait {
            id: portrait
            y: 48
            width: height * 0.8
            height: parent.height - y
            anchors.horizontalCenter: parent.horizontalCenter
        }
        GameLabel {
            id: name
            x: Theme.margin
            y: 4
            width: parent.width - 2 * x - health.width - Theme.gap
            font { pixelSize: 20; bold: true }
            style: Text.Outline
            styleColor: Theme.night
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 14
            wrapMode: Text.NoWrap
            elide: Text.ElideMiddle
        }
        GameLabel {
            id: health
            x: parent.width - width - Theme.margin
            y: 6
            font { pixelSize: 18; bold: true }
            style: Text.Outline
            styleColor: Theme.night
            wrapMode: Text.NoWrap
        }
        BattleBar { id: hp; x: Theme.margin; y: 32; width: parent.width - 2 * x; height: 18 }
        BattleBar { id: petrify; visible: value > 0; x: Theme.margin; y: 48; width: parent.width - 2 * x; height: 8; color: Theme.ash }
        StateIcons { id: states; x: Theme.margin; y: 54; onClicked: panel.statesAsked() }
        BattleMarks { id: marks; x: parent.width - width - Theme.margin; y: 56 }
    }

    BattlePopups { id: popups; x: parent.width / 2; y: parent.height - 44 }
    // Its plan, and over it what it does
    Picture {
        id: plan
        visible: false
        opacity: action.visible && action.latest ? 0 : 1
        anchors.horizontalCenter: parent.horizontalCenter
        y: 92
        width: Math.min(parent.width - 2 * Theme.margin, plannedMove.implicitWidth + 56)
        height: 36
        texture: "frame_field"
        border: 10
        color: Theme.ember
        Picture { x: 12; anchors.verticalCenter: parent.verticalCenter; width: 18; height: 18; icon: "ui_next"; color: Theme.ember }
        GameLabel {
            id: plannedMove
            x: 36
            width: parent.width - x - 14
            anchors.verticalCenter: parent.verticalCenter
            font { pixelSize: 18; bold: true }
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 12
            wrapMode: Text.NoWrap
        }
    }
    ActionBanner { id: action; anchors.horizontalCenter: parent.horizontalCenter; y: 90; most: parent.width - 2 * Theme.margin; color: Theme.blood }
}
