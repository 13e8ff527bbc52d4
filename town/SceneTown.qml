import QtQuick
import Game

// The town at the edge of the well.
Item {
    LangManager { }
    SampleProfile { }
    DUVManager { onSetCreditAction: checkLogin(); onLoggedIn: if (header) header.refresh() }
    ServerTimeMonitor { }
    NewsHeadlineManager { }
    BannerAdsManager { }
    CacheManager { }

    TownView { anchors.fill: parent }

    Item {
        objectName: "town"
        anchors.fill: parent

        ControllerTown {
            id: controller
            thisFsm: steps
            rotater: panels
            goGrandMenu: menu
            tfGrandMenu: menu.buttons
            charaList: roster.manager
            lblBestScore: best
            btnAds: video
            imgIconUnion: union
            newsRoll: news.manager
            receiveDlg: receive.manager
        }
        StateMachine { id: steps; graph: "town"; steps: controller }
        PanelRotater { id: panels }

        Item {
            id: home
            NumberedPanel { rotater: panels; number: ControllerTown.HOME }
            visible: false
            anchors.fill: parent
            NewsRoll { id: news; x: Theme.margin; y: 100; width: parent.width - 2 * x }
            Picture { id: union; x: Theme.margin; y: 156; width: 40; height: 40 }
            GameLabel { x: 62; y: 158; text: L.s("LB-Stat-SCORE"); color: Theme.ash; font.pixelSize: Theme.textSmall }
            GameLabel { id: best; x: 62; y: 158; font.pixelSize: Theme.textSmall; lineHeight: 1.1 }

            Flow {
                y: 220
                width: parent.width
                GameButton { objectName: "lab"; small: true; text: objectName; onClicked: controller.OnClickLab() }
                GameButton { objectName: "jail"; small: true; text: objectName; onClicked: controller.OnClickJail() }
                GameButton { objectName: "contracts"; small: true; text: objectName; onClicked: controller.OnClickContractRoom() }
                GameButton { objectName: "hunt"; small: true; text: objectName; onClicked: controller.OnClickHuntScreen() }
                GameButton { objectName: "union"; small: true; text: objectName; onClicked: controller.OnClickOpenUnion() }
                GameButton { objectName: "adventureLog"; small: true; text: objectName; onClicked: controller.OpenAdventureLog() }
                GameButton { objectName: "soulstones"; small: true; text: objectName; onClicked: controller.OnClickOpenPurchaseStone() }
                GameButton { objectName: "missions"; small: true; text: objectName; onClicked: controller.OnClickOpenMissionDaily() }
                GameButton { objectName: "shop"; small: true; text: objectName; onClicked: controller.OnClickOpenShopMain() }
                GameButton { objectName: "bargains"; small: true; text: objectName; onClicked: controller.OnClickOpenShopPartsBargain() }
                GameButton { objectName: "amuletBox"; small: true; text: objectName; onClicked: controller.OnClickOpenPurchaseAmulet() }
                GameButton { objectName: "contractBox"; small: true; text: objectName; onClicked: controller.OnClickOpenPurchaseFood() }
                GameButton { objectName: "encyclopedia"; small: true; text: objectName; onClicked: controller.OpenAchive() }
                GameButton { objectName: "statistics"; small: true; text: objectName; onClicked: controller.OnClickOpenAnalytics() }
                GameButton { objectName: "rankings"; small: true; text: objectName; onClicked: controller.OnClickOpenRanking() }
                GameButton { objectName: "season"; small: true; text: objectName; onClicked: controller.OnClickSeasonEvent() }
                GameButton { objectName: "league"; small: true; text: objectName; onClicked: controller.OnClickLeague() }
                GameButton { objectName: "versus"; small: true; text: objectName; onClicked: controller.OpenVersusHome() }
            }
            Roster { id: roster; x: Theme.margin; y: 430; width: parent.width - 2 * x; height: 240 }
            ConditionEnableer { thisType: ConditionEnableer.EXIST_GIFT; target: gifts }
            Row {
                anchors { bottom: parent.bottom; horizontalCenter: parent.horizontalCenter; bottomMargin: Theme.margin }
                spacing: Theme.gap
                GameButton {
                    id: gifts
                    objectName: "gifts"
                    icon: "ui_gift"
                    text: L.s("LB-Town-Gifts")
                    onClicked: controller.OpenGiftBox()
                    GameBadge {
                        anchors { right: parent.right; top: parent.top; margins: -6 }
                        text: waiting.text === "0" ? "" : waiting.text
                        GameLabel { id: waiting; visible: false }
                        LblHeaderSoulstone { lblBody: waiting; thisLblType: LblHeaderSoulstone.GIFT_SUM }
                    }
                }
                GameButton { objectName: "chest"; icon: "ui_chest"; text: L.s("LB-Town-BonusChest"); onClicked: controller.OnClickBonusChest() }
                GameButton { id: video; objectName: "video"; icon: "ui_video"; text: L.s("LB-Town-Video"); onClicked: controller.OnClickAds() }
            }
        }

        // Adventurers

        // Missions, shops and boxes

        // What is known

        // Jail and contracts

        // The lab
        TownPanel { rotater: panels; number: ControllerTown.LAB; LabView { } }

        // Rankings, season, league and versus
        TownPanel { rotater: panels; number: ControllerTown.RANKINGS; RankingView { town: controller } }
        TownPanel { rotater: panels; number: ControllerTown.SEASON; SeasonView { town: controller } }
        TownPanel { rotater: panels; number: ControllerTown.LEAGUE; LeagueView { town: controller } }
        TownPanel { rotater: panels; number: ControllerTown.VERSUS_HOME; VersusHomeView { } }
        TownPanel { rotater: panels; number: ControllerTown.VERSUS; VersusView { } }

        // Union and hunt

        // Soulstones

        TopHeader { id: header }
        GrandMenu { id: menu; town: controller; visible: false; anchors.fill: parent }
    }

    SaveDataScreen { anchors.fill: parent }
    OptionsDialog { }
    DropdownDialog { }
    ListDialog { }
    DocumentDialog { }
    ReceiveDialog { id: receive; visible: false; anchors.fill: parent }
}
