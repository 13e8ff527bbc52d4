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
            lblBestScore: best
            imgIconUnion: union
            newsRoll: news.manager
            receiveDlg: receive.manager
        }
        StateMachine { id: steps; graph: "town"; steps: controller }
        PanelRotater { id: panels; panels: [home] }

        Item {
            id: home
            visible: false
            anchors.fill: parent
            NewsRoll { id: news; x: Theme.margin; y: 100; width: parent.width - 2 * x }
            Picture { id: union; x: Theme.margin; y: 156; width: 40; height: 40 }
            GameLabel { x: 62; y: 158; text: L.s("LB-Stat-SCORE"); color: Theme.ash; font.pixelSize: Theme.textSmall }
            GameLabel { id: best; x: 62; y: 158; font.pixelSize: Theme.textSmall; lineHeight: 1.1 }
        }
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
