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
    readonly property alias next: next
    readonly property alias protect: protect
    readonly property alias mission: mission
    readonly property alias alert: alert
    readonly property bool isProtected: protect.visible && Qt.colorEqual(star.color, "yellow")
    readonly property bool onlyGains: addition.visible
        || levelUp.visible && !isProtected && view.before.modWords === view.after.modWords
    readonly property string caption: isProtected ? "Protected" : levelUp.visible ? "Now"  // over what one has
        : alert.visible || view.before.fullCooldown || String(view.before.signs).includes("C") ? "Lose" : "LoseReady"
    signal rerollAsked
    signal starAsked
    signal nextAsked
    signal missionAsked
    signal answered(bool accept)

    goodsHeight: addition.visible ? addition.height + header.height + 4 : replacement.height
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
            kind: view.onlyGains && !alert.visible ? GameButton.Primary : GameButton.Plain
            text: L.s("LB-Offer-Take")
            onClicked: view.answered(true)
        }
    ]

    component Caption: GameLabel { x: 4; height: 22; font.bold: true }

    PointerArea {                            // the flag of an open mission, beside the words over what is offered
        x: (addition.visible ? gift.x + gift.width : gain.x + gain.width) + Theme.gap + 14 - width / 2
        y: (addition.visible ? gift.y : middle.y + gain.y) + 12 - height / 2
        width: Theme.touchSmall
        height: Theme.touchSmall
        onClicked: if (mission.visible) view.missionAsked()
        Picture {
            id: mission
            objectName: "missionFlag"
            anchors.centerIn: parent
            width: 24
            height: width
            icon: "ui_mission"
            color: Theme.gold
        }
    }
    Column {
        id: addition
        width: parent.width
        Caption { id: gift; color: Theme.moss; text: L.s("LB-Offer-Gain") }
        SkillRow { id: added; offered: true }
    }
    Column {
        id: replacement
        width: parent.width
        spacing: 2
        Caption {
            objectName: "caption"
            color: view.isProtected ? Theme.steel : levelUp.visible ? Theme.ash : Theme.wound
            text: L.s("LB-Offer-" + view.caption)
        }
        SkillRow { id: before; offered: true }
        Item {                               // stays under the finger, whatever the skill above it needs
            id: middle
            width: parent.width
            height: Theme.touchSmall + (protect.visible ? 10 : 2)
            Row {
                id: gain
                x: 4
                anchors.bottom: parent.bottom
                spacing: Theme.gap
                Caption { visible: !levelUp.visible; color: Theme.moss; text: L.s("LB-Offer-Gain") }
                Caption { id: levelUp; color: Theme.gold; text: L.s("LB-Offer-LevelUp") }
            }
            Row {                            // hangs on the card of the skill that it is about
                y: -4
                anchors.right: parent.right
                spacing: Theme.gap
                GameButton {
                    id: protect
                    objectName: "protect"
                    small: true
                    width: protection.x + protection.width + 12
                    onClicked: view.starAsked()
                    Picture { id: star; x: 10; y: 8; width: 24; height: 24; icon: "ui_star" }
                    GameLabel {
                        id: protection
                        x: 38
                        anchors { verticalCenter: parent.verticalCenter; verticalCenterOffset: -2 }
                        font { pixelSize: Theme.textSmall; bold: true }
                        text: L.s("LB-Offer-Protect")
                    }
                }
                GameButton {
                    id: next
                    objectName: "nextSkill"
                    small: true
                    icon: "ui_refresh"
                    text: L.s("LB-Offer-OtherSlot")
                    onClicked: view.nextAsked()
                }
            }
        }
        Item {                               // with room for what a new level adds
            id: gained
            width: parent.width
            height: Math.max(92, after.height)
            SkillRow { id: after; offered: true }
        }
    }
    GameLabel {
        id: header
        visible: addition.visible || after.height + height <= gained.height + 4
        anchors { bottom: parent.bottom; bottomMargin: -4; horizontalCenter: parent.horizontalCenter }
        color: Theme.ash
        font.pixelSize: Theme.textSmall
    }
    Row {                                    // beside the words over what is lost, so that nothing moves
        id: alert
        opacity: view.isProtected ? 0 : 1    // `visible` is the rules'
        anchors.right: parent.right
        spacing: 6
        Picture { width: 22; height: width; icon: "ui_warning"; color: Theme.blood }
        GameLabel { text: L.s("LB-Offer-NoAttack"); color: Theme.wound }
    }
}
