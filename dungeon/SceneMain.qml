import QtQuick
import Game

// A run: the fight, the choice of a room, and whatever a room holds, one panel at a time over the dungeon's picture.
Item {
    id: scene

    RunFacts { id: facts }
    DUVManager { onSetCreditAction: checkLogin(); onLoggedIn: if (header) header.refresh() }
    ServerTimeMonitor { }
    BannerAdsManager { }

    DungeonBackdrop { id: backdrop; anchors.fill: parent; floor: facts.floor }

    ControllerMain {
        id: controller
        rotater: panels
        battle: fight.manager
        battleHeader: fight.header
        roomProgress: rooms.manager
        dungeonVisual: opening.visuals
        meeting: corpse.meeting
        goMenu: menu
        btnShare: ending.share
        gmoChara: adventurer
        menuCharaVisual: adventurer.visual
        equipDetails: [adventurer.weapon, adventurer.armour, adventurer.trinket]
        goPermaParam: adventurer.others
        permaParamDetails: adventurer.otherDetails
        lblBtnCharaParam: adventurer.page
        gmoSkill: skills
        menuSkillList: skills.list
        skillVisual: skills.visual

        imgEventCore: event.picture
        lblEvent: event.body
        rectEventTxt: event.page
        lblEventSupport: event.support
        btnEvent1: event.first
        btnEvent2: event.second

        lblTitleGainedItem: gained.title
        imgIconGainedItem: gained.icon
        lblNameGainedItem: gained.name
        lblCostHeaderGainedItem: gained.costHeader
        lblCostBodyGainedItem: gained.cost
        lblBodyGainedItem: gained.body

        imgVisualChangeEquip: equipment.picture
        lblChangeEquipBody: equipment.body
        equipDetailBefore: equipment.worn
        equipDetailAfter: equipment.offer
        btnRerollEquip: equipment.reroll
        iconMissionEquip: equipment.mission

        imgVisualChangeSkill: skill.picture
        lblSkillDesc: skill.header
        lblChangeSkillBody: skill.body
        btnRerollSkill: skill.reroll
        btnNextSkill: skill.next
        btnProtectSkill: skill.protect
        goNewSkill: skill.addition
        goChangeSkill: skill.replacement
        skillRowNew: skill.added
        skillRowBefore: skill.before
        skillRowAfter: skill.after
        lblSkillLevelUp: skill.levelUp
        lblSkillIsStar: skill.star
        iconMissionSkill: skill.mission
        iconAlertSkill: skill.alert

        lblBodyDefeat: ending.summary
        imgJobCharas: [ending.picture]
        lblAdvLog: ending.story
        btnRevive: ending.revive
        btnVersusResult: ending.result
        goComment: ending.comment
        ipfComment: ending.words
    }
    ControllerMainv3 { id: run; main: controller; thisFSM: machine }
    StateMachine { id: machine; graph: "main"; steps: run }
    PanelRotater { id: panels }

    Item {
        id: space
        anchors { top: parent.top; topMargin: header.height; bottom: parent.bottom }
        x: (scene.width - width) / 2
        width: Math.min(scene.width, Theme.column)

        BattleView {
            id: fight
            NumberedPanel { rotater: panels; number: ControllerMain.PANEL_BATTLE }
            visible: false
            width: parent.width
            height: parent.height
            onStatesAsked: enemy => enemy ? controller.OnClickParamEasyViewForE()
                                          : controller.OnClickParamEasyViewForP()
            onFloorRuleAsked: rooms.manager.OnClickFloorTheme()
            onLogAsked: controller.OpenBattleLog()
        }
        EventView {
            id: event
            facts: facts
            NumberedPanel { rotater: panels; number: ControllerMain.PANEL_EVENT }
            visible: false
            anchors.fill: parent
            onAnswered: result => controller.OnClickConfirmableEvent(result)
        }
        RoomChoiceView {
            id: rooms
            NumberedPanel { rotater: panels; number: ControllerMain.PANEL_ROOMS }
            visible: false
            anchors.fill: parent
            background: backdrop.picture
            floor: facts.floor
            onRoomStatesAsked: run.OnClickInfoRoomState()
            onLogAsked: controller.OpenBattleLog()
            onStatesAsked: controller.OnClickParamEasyViewForP()
        }
        EquipExchangeView {
            id: equipment
            giver: facts.giver === "figure_remains" ? facts.giver + "_" + offer.slot : facts.giver
            data: NumberedPanel { rotater: panels; number: ControllerMain.PANEL_EQUIP }
            visible: false
            anchors.fill: parent
            onRerollAsked: controller.OnClickRerollChangeEquip()
            onMissionAsked: controller.OnClickAboutMissionEquip()
            onAnswered: accept => controller.OnClickConfirmChangeEquip(accept)
        }
        SkillExchangeView {
            id: skill
            giver: facts.giver
            data: NumberedPanel { rotater: panels; number: ControllerMain.PANEL_SKILL }
            visible: false
            anchors.fill: parent
            onRerollAsked: controller.OnClickRerollChangeSkill()
            onStarAsked: controller.OnClickChangingSkillIsStar()
            onNextAsked: controller.OnClickSwitchChangeSkillSlot()
            onMissionAsked: controller.OnClickAboutMissionSkill()
            onAnswered: accept => controller.OnClickConfirmChangeSkill(accept)
        }
        MeetingView {
            id: corpse
            NumberedPanel { rotater: panels; number: ControllerMain.PANEL_CORPSE }
            visible: false
            anchors.fill: parent
        }
        EquipShopView {
            id: shop
            data: NumberedPanel { rotater: panels; number: ControllerMain.PANEL_SHOP }
            visible: false
            anchors.fill: parent
        }
        GainedView {
            id: gained
            NumberedPanel { rotater: panels; number: ControllerMain.PANEL_GAINED }
            visible: false
            anchors.fill: parent
            onAnswered: controller.OnClickConfirmableEvent(false)
        }
        GameOverView {
            id: ending
            facts: facts
            NumberedPanel { rotater: panels; number: ControllerMain.PANEL_GAMEOVER }
            visible: false
            anchors.fill: parent
            onClosed: controller.OnClickCloseGameOver()
            onReviveAsked: controller.OnClickRevive()
            onResultAsked: controller.OpenCurrentEventForVersus()
            onShareAsked: controller.OnClickShareResult()
            onCommented: result => controller.CloseComment(result)
        }
        OnDemand {
            data: NumberedPanel { rotater: panels; number: ControllerMain.PANEL_VERSUS }
            visible: false
            // a page leaves room for the header, and keeps to the middle, by itself
            anchors { fill: parent; topMargin: -header.height; leftMargin: -space.x; rightMargin: -space.x }
            VersusResultView { }
        }
        NoticeView {
            id: conquest
            NumberedPanel { rotater: panels; number: ControllerMain.PANEL_CONQUEST }
            visible: false
            anchors.fill: parent
            image: "scene_conquest_opened"
            textKey: "LB-Event-ConquestOpened"
            onAnswered: controller.OnClickConfirmableEvent(false)
        }
        NoticeView {
            id: disaster
            NumberedPanel { rotater: panels; number: ControllerMain.PANEL_DISASTER }
            visible: false
            anchors.fill: parent
            image: "scene_disaster_opened"
            textKey: "LB-Event-DisasterOpened"
            onAnswered: controller.OnClickConfirmableEvent(false)
        }
        NoticeView {
            id: prophet
            NumberedPanel { rotater: panels; number: ControllerMain.PANEL_PROPHET }
            visible: false
            anchors.fill: parent
            image: "scene_after_prophet"
            textKey: "LB-Event-AfterProphet"
            onAnswered: controller.OnClickConfirmableEvent(false)
        }
    }
    TopHeader { id: header }
    RunMenu { id: menu; main: controller; steps: run; anchors.fill: parent }
    AdventurerView {
        id: adventurer
        burdened: facts.burdened
        anchors.fill: parent
        onPageAsked: controller.SwitchPermanentParam()
        onLogAsked: controller.OpenBattleLog()
        onClosed: controller.OnClickCloseCharaInfo()
    }
    SkillsView { id: skills; anchors.fill: parent; onClosed: controller.OnClickCloseCharaInfo() }
    OnDemand { provides: ["TownJailDetailScreen"]; anchors.fill: parent; JailDetailView { } }
    OnDemand { provides: ["ForAdminAccountManager"]; anchors.fill: parent; DebugDialog { } }
    DungeonWindow { id: opening; anchors.fill: parent }

    OptionsDialog { }

    DropdownDialog { }
    ListDialog { }
    DocumentDialog { }
}
