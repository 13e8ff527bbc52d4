import QtQuick
import Game

// A skill, a camp item or a mod is offered: what it would replace stands above it.
Item {
    id: view
    readonly property alias picture: picture
    readonly property alias header: header
    readonly property alias body: body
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

    Picture { id: picture; anchors.horizontalCenter: parent.horizontalCenter; width: 300; height: Math.max(90, slab.y - 4) }
    GamePanel {
        id: slab
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: Theme.margin }
        height: 460

        GameLabel { id: body; x: 18; y: 18; width: parent.width - 2 * x; font.pixelSize: 17 }
        GameLabel { id: header; x: 18; y: 70; width: parent.width - 2 * x; color: Theme.ash; font.pixelSize: Theme.textSmall }

        Item {
            id: addition
            x: 14
            y: 110
            width: parent.width - 2 * x
            height: 56
            SkillRow { id: added }
        }
        Item {
            id: replacement
            x: 14
            y: 92
            width: parent.width - 2 * x
            height: 170
            SkillRow { id: before; width: parent.width }
            Row {
                y: 60
                height: Theme.touchSmall
                spacing: Theme.gap
                GameButton { objectName: "protect"; small: true; onClicked: view.starAsked(); Picture { id: star; anchors.centerIn: parent; width: 28; height: 28; icon: "ui_star" } }
                GameButton { objectName: "nextSkill"; small: true; icon: "ui_refresh"; text: L.s("LB-Offer-OtherSlot"); onClicked: view.nextAsked() }
                GameLabel { id: levelUp; height: parent.height; verticalAlignment: Text.AlignVCenter; color: Theme.moss; font.bold: true; text: L.s("LB-Offer-LevelUp") }
            }
            SkillRow { id: after; y: 110; width: parent.width }
        }
        Row {
            x: 18
            y: buttons.y - height - 4
            height: 26
            spacing: 6
            PointerArea { width: 40; height: 26; visible: mission.visible; onClicked: view.missionAsked(); Picture { id: mission; width: 24; height: 24; icon: "ui_mission"; color: Theme.gold } }
            Row {
                id: alert
                spacing: 6
                Picture { width: 24; height: 24; icon: "ui_warning"; color: Theme.blood }
                GameLabel { text: L.s("LB-Offer-NoAttack"); color: Theme.blood; height: 24; verticalAlignment: Text.AlignVCenter }
            }
        }
        Column {
            id: buttons
            x: 14
            y: parent.height - height - 14
            width: parent.width - 2 * x
            spacing: Theme.gap
            GameButton { id: reroll; objectName: "rerollSkill"; width: parent.width; implicitHeight: 50; icon: "ui_random"; onClicked: view.rerollAsked() }
            Row {
                width: parent.width
                spacing: Theme.gap
                GameButton { objectName: "keepSkill"; width: (parent.width - parent.spacing) / 2; implicitHeight: 56; text: L.s("LB-Offer-Leave"); onClicked: view.answered(false) }
                GameButton { objectName: "takeSkill"; width: (parent.width - parent.spacing) / 2; implicitHeight: 56; kind: GameButton.Primary; text: L.s("LB-Offer-Take"); onClicked: view.answered(true) }
            }
        }
    }
}
