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
            btnAds: video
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
