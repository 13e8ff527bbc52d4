import QtQuick
import Game

// A skill, a camp item or a mod is offered: what it would replace stands above it.
OfferFrame {
    id: view
    readonly property alias header: header
    readonly property alias reroll: reroll
    readonly property alias addition: addition
    readonly property alias replacement: replacement
    readonly property alias added: added.skill
    readonly property alias before: before.skill
    readonly property alias after: after.skill
    readonly property alias levelUp: levelUp
    readonly property alias star: star
    readonly property alias mission: mission
    readonly property alias alert: alert
    signal rerollAsked
    signal starAsked
    signal nextAsked
    signal missionAsked
    signal answered(bool accept)

    extra: GameButton {
        id: reroll
        objectName: "rerollSkill"
        width: parent.width
        icon: "ui_random"
        onClicked: view.rerollAsked()
    }
    answers: [
        GameButton { objectName: "keepSkill"; text: L.s("LB-Offer-Leave"); onClicked: view.answered(false) },
        GameButton {
            objectName: "takeSkill"
            kind: GameButton.Primary
            text: L.s("LB-Offer-Take")
            onClicked: view.answered(true)
        }
    ]

    component Caption: GameLabel { x: 4; height: 22; font.bold: true }

    Column {
        id: addition
        y: 40
        width: parent.width
        Caption { color: Theme.moss; text: L.s("LB-Offer-Gain") }
        SkillRow { id: added; offered: true }
    }
    Column {
        id: replacement
        width: parent.width
        spacing: 2
        Caption {
            color: levelUp.visible ? Theme.ash : Theme.blood
            text: L.s(levelUp.visible ? "LB-Offer-Now" : "LB-Offer-Lose")
        }
        SkillRow { id: before; offered: true }
        Row {
            anchors.right: parent.right
            spacing: Theme.gap
            GameButton {
                objectName: "protect"
                small: true
                onClicked: view.starAsked()
                Picture { id: star; anchors.centerIn: parent; width: 28; height: 28; icon: "ui_star" }
            }
            GameButton {
                objectName: "nextSkill"
                small: true
                icon: "ui_refresh"
                text: L.s("LB-Offer-OtherSlot")
                onClicked: view.nextAsked()
            }
        }
        Row {
            x: 4
            spacing: Theme.gap
            Caption { color: Theme.moss; text: L.s("LB-Offer-Gain") }
            Caption { id: levelUp; color: Theme.gold; text: L.s("LB-Offer-LevelUp") }
        }
        SkillRow { id: after; offered: true }
    }
    GameLabel {
        id: header
        anchors { bottom: parent.bottom; bottomMargin: -4; horizontalCenter: parent.horizontalCenter }
        color: Theme.ash
        font.pixelSize: Theme.textSmall
    }
    Row {
        id: alert
        anchors { bottom: header.top; bottomMargin: 4; horizontalCenter: parent.horizontalCenter }
        spacing: 6
        Picture { width: 24; height: 24; icon: "ui_warning"; color: Theme.blood }
        GameLabel { text: L.s("LB-Offer-NoAttack"); color: Theme.blood }
    }
    PointerArea {
        anchors { right: parent.right; bottom: parent.bottom }
        width: Theme.touchSmall
        height: Theme.touchSmall
        onClicked: if (mission.visible) view.missionAsked()
        Picture { id: mission; anchors.centerIn: parent; width: 28; height: 28; icon: "ui_mission"; color: Theme.gold }
    }
}
