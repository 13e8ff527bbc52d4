import QtQuick
import Game

// The opponent: who it is, how it is, and what it is about to do.
Item {
    id: panel
    property alias visual: core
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
        lblEnemySkill: actionName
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
            y: 74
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
            elide: Text.ElideRight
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

    Picture {
        id: plan
        visible: false
        anchors { bottom: parent.bottom; horizontalCenter: parent.horizontalCenter; bottomMargin: 4 }
        width: Math.min(parent.width - 2 * Theme.margin, planned.width + 28)
        height: 36
        texture: "frame_field"
        border: 10
        color: Theme.ember
        Row {
            id: planned
            anchors.centerIn: parent
            spacing: 6
            Picture { anchors.verticalCenter: parent.verticalCenter; width: 20; height: 20; icon: "ui_next"; color: Theme.ember }
            GameLabel { id: plannedMove; font { pixelSize: 18; bold: true } wrapMode: Text.NoWrap }
        }
    }
    BattlePopups { id: popups; x: parent.width / 2; y: parent.height - 60 }
    Picture {
        id: action
        visible: false
        anchors.horizontalCenter: parent.horizontalCenter
        y: 92
        width: Math.min(parent.width - 2 * Theme.margin, actionName.implicitWidth + 48)
        height: 40
        texture: "frame_button"
        border: 10
        color: Theme.blood
        onVisibleChanged: if (visible) Motion.open(this)
        GameLabel { id: actionName; anchors.centerIn: parent; font { pixelSize: 18; bold: true } wrapMode: Text.NoWrap }
    }
}
