pragma ComponentBehavior: Bound
import QtQuick
import Game

// The town at the edge of the well.
Item {
    property alias additions: ground.data      // over panels and menu, under the dialogs

    LangManager { }
    DUVManager { onSetCreditAction: checkLogin(); onLoggedIn: if (header) header.refresh() }
    ServerTimeMonitor { }
    NewsHeadlineManager { }
    BannerAdsManager { }
    CacheManager { }

    TownView { id: square; town: controller; open: home?.visible ?? false; anchors.fill: parent }

    Item {
        id: ground
        objectName: "town"
        anchors.fill: parent

        ControllerTown {
            id: controller
            thisFsm: steps
            rotater: panels
            goGrandMenu: menu
            tfGrandMenu: menu.buttons
            imgIconUnionMenu: menu.unionIcon
            charaList: home.roster
            lblBestScore: home.bestScore
            iconsSet: [square.raven]
            btnAds: home.video
            btnSeasonEvent: home.season
            btnCurrentLeague: home.league
            goGiftsHint: home.giftsHint
            imgIconUnion: home.unionIcon
            newsRoll: home.news
            receiveDlg: receive.manager
        }
        StateMachine { id: steps; graph: "town"; steps: controller }
        PanelRotater { id: panels }

        HomeView {
            id: home
            squareEnd: square.end
            town: controller
            visible: false
            NumberedPanel { rotater: panels; number: ControllerTown.HOME }
        }

        // Adventurers
        TownPanel { rotater: panels; number: ControllerTown.CREATION; CreationView { town: controller } }

        // Missions, shops and boxes
        TownPanel { rotater: panels; number: ControllerTown.SHOP; ShopView { town: controller } }
        TownPanel { rotater: panels; number: ControllerTown.HUNT; screen: ControllerTown.BOX; BoxView { } }
        TownPanel {
            rotater: panels
            number: ControllerTown.UNION
            screen: ControllerTown.BOX
            BoxResultView { town: controller }
        }

        // What is known
        TownPanel { rotater: panels; number: ControllerTown.ENCYCLOPEDIA; EncyclopediaView { town: controller } }
        TownPanel { rotater: panels; number: ControllerTown.STATISTICS; StatisticsView { town: controller } }
        TownPanel { rotater: panels; number: ControllerTown.ADVENTURE_LOG; AdventureLogView { } }

        // Jail and contracts
        TownPanel { rotater: panels; number: ControllerTown.JAIL; JailView { } }
        TownPanel { rotater: panels; number: ControllerTown.CONTRACTS; ContractRoomView { } }

        // The lab
        TownPanel { rotater: panels; number: ControllerTown.LAB; LabView { } }

        // Rankings, season, league and versus
        TownPanel { rotater: panels; number: ControllerTown.RANKINGS; RankingView { town: controller } }
        TownPanel { rotater: panels; number: ControllerTown.SEASON; SeasonView { town: controller } }
        TownPanel { rotater: panels; number: ControllerTown.LEAGUE; LeagueView { town: controller } }
        TownPanel { rotater: panels; number: ControllerTown.VERSUS_HOME; VersusHomeView { } }
        TownPanel { rotater: panels; number: ControllerTown.VERSUS; VersusView { } }

        // Union and hunt
        TownPanel { rotater: panels; number: ControllerTown.UNION; UnionView { } }
        TownPanel { rotater: panels; number: ControllerTown.HUNT; HuntView { } }

        // Soulstones
        TownPanel { rotater: panels; number: ControllerTown.SOULSTONES; SoulstoneView { town: controller } }

        TopHeader { id: header }
        GrandMenu { id: menu; town: controller; visible: false; anchors.fill: parent }
    }

    OnDemand { provides: ["DictVisualManager"]; anchors.fill: parent; DictVisualView { } }
    OnDemand { provides: ["TownJailDetailScreen"]; anchors.fill: parent; JailDetailView { } }
    SaveDataScreen { anchors.fill: parent }
    OnDemand { provides: ["JobInformationDialog"]; anchors.fill: parent; JobSheet { } }
    OptionsDialog { }
    DropdownDialog { }
    ListDialog { }
    DocumentDialog { }
    OnDemand { provides: ["CommonItemDetailDialog"]; anchors.fill: parent; ItemPopup { } }
    ReceiveDialog { id: receive; visible: false; anchors.fill: parent }
}
