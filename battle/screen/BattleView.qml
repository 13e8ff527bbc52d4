import QtQuick
import Game

// The fight: the enemy above, the adventurer below, under the thumb what it can do. The escape lies a page to the left
// of the skills. Fills what it is given, from 640 units of height on.
Item {
    id: view
    property alias manager: battle
    property alias header: header
    property bool enemyActed
    readonly property bool lost: hero.fell && !battle.waiting    // who is asked can see and answer
    property real light: lost ? 0.2 : 1                          // on what tells nothing of a death
    Behavior on light {
        enabled: view.light === 1            // who comes back has it at once
        NumberAnimation { duration: 3 * Theme.fade }
    }
    signal statesAsked(bool enemy)
    signal floorRuleAsked
    signal logAsked
    width: 450
    height: 800

    BattleManager {
        id: battle
        enemyBattlerVisual: enemy.visual
        playerBattlerVisual: hero.visual
        skillList: skills
        runawaySkillList: escapes
        snapRun: pages
    }

    Connections { target: enemy.visual; function onActed() { view.enemyActed = true } }
    Connections { target: hero.visual; function onActed() { view.enemyActed = false } }

    BattleHeaderManager { id: header }

    EnemyPanel {
        id: enemy
        light: view.light
        acts: view.enemyActed
        cleared: news.opacity > 0
        width: parent.width
        height: hero.y + 26                  // its feet stand beside the room's states
        onStatesAsked: view.statesAsked(true)
        onVisibleChanged: if (visible) Motion.appear(this)
    }
    HeroPanel {
        id: hero
        light: view.light
        width: parent.width
        y: pages.y - height - Theme.gap
        acts: !view.enemyActed
        asked: battle.waiting
        canEscape: ways.children.length > 0
        leaving: pages.horizontal < 0.5
        onStatesAsked: view.statesAsked(false)
        onFloorRuleAsked: view.floorRuleAsked()
        onLogAsked: view.logAsked()
        onEscapeAsked: pages.SetX(hero.leaving ? 1 : 0)
    }
    NewLevel {
        id: news
        level: battle.newLevel
        anchors.horizontalCenter: parent.horizontalCenter
        y: enemy.height - height - 34        // below the notice of a finished mission, above the room's states
    }
    // Bright while the player is asked
    Rectangle {
        x: Theme.margin
        y: pages.y - 5
        width: parent.width - 2 * x
        height: 2
        radius: 1
        color: Theme.ember
        opacity: battle.waiting ? 1 : 0
        Behavior on opacity { NumberAnimation { duration: Theme.open } }
    }
    ScrollSnapSelector {
        id: pages
        opacity: (battle.waiting ? 1 : 0.8) * view.light
        objectName: "pages"
        enabled: !view.lost
        width: parent.width
        height: Math.max(5 * 60, Math.min(deeds.height, view.height - 310))  // beyond that the skills scroll
        y: parent.height - height - Theme.gap
        contentWidth: 2 * width
        flickableDirection: Flickable.HorizontalFlick
        horizontalPages: 2
        Component.onCompleted: SetX(1)

        Item {
            width: pages.width
            height: pages.height
            UsingSkillListManager { id: escapes; gridList: ways; rowPrefab: Component { SkillRow { } } }
            Column { id: ways; objectName: "escape"; x: Theme.margin; width: parent.width - 2 * x }
            GameLabel {
                visible: ways.children.length > 0
                x: 30
                y: 76
                width: parent.width - 2 * x
                color: Theme.ash
                text: L.s("MasterDesc-SK000155")
            }
        }
        Item {
            x: pages.width
            width: pages.width
            height: pages.height
            UsingSkillListManager {
                id: skills
                uses: true
                gridList: deeds
                scrollForInit: list
                rowPrefab: Component { SkillRow { } }
            }
            GameList {
                id: list
                x: Theme.margin
                width: parent.width - 2 * x
                height: parent.height
                // The sign for more shows only while the last skill doesn't: it would lie on its cooldown.
                end: (deeds.children[deeds.children.length - 1]?.y ?? 0) + 3 * Theme.gap
                Column { id: deeds; objectName: "skills"; width: parent.width; spacing: 2 }
            }
            TutorialHint {
                step: 3
                textKey: "LB-Battle-FirstHint"
                arrow: "ui_up"
                visible: battle.waiting && y + height < parent.height
                y: deeds.height + Theme.gap
                width: list.width
            }
            GameLabel {
                objectName: "holdHint"
                visible: battle.holdDoubles && !battle.waiting && y + height < parent.height
                y: deeds.height + 14
                anchors.horizontalCenter: parent.horizontalCenter
                color: Theme.ash
                font.pixelSize: Theme.textSmall
                text: L.s("LB-Battle-Hold")
            }
        }
    }
}
