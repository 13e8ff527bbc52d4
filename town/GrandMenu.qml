import QtQuick
import Game

// The town's menu, over the scene. Seasons and banners add buttons of their own at its top.
GameVeil {
    id: menu
    required property ControllerTown town
    readonly property alias buttons: list
    onClicked: menu.town.CloseGrandMenu()
    CancelOperation { onTargetAction: menu.town.CloseGrandMenu() }

    component Entry: GameButton { width: (list.width - list.spacing) / 2 }

    GamePanel {
        objectName: "grandMenu"
        width: parent.width - 24
        height: column.height + 2 * column.y
        anchors.centerIn: parent

        Column {
            id: column
            x: 20
            y: 20
            width: parent.width - 2 * x
            spacing: 12

            GameHeading { anchors.horizontalCenter: parent.horizontalCenter; text: L.s("LB-Title-Menu") }
            Flow {
                id: list
                width: parent.width
                spacing: Theme.gap

                Entry { objectName: "optionsMenu"; icon: "ui_settings"; text: L.s("LB-Title-Options"); onClicked: menu.town.OpenOption() }
                Entry { objectName: "news"; icon: "ui_news"; text: L.s("WORD_RECENT_NEWS"); onClicked: menu.town.OpenNewsList() }
                Entry { objectName: "giftCode"; icon: "ui_edit"; text: L.s("LB-Town-GiftCode"); onClicked: menu.town.OnClickGiftCode() }
                Entry { objectName: "save"; icon: "ui_save"; text: L.s("LB-Town-Save"); onClicked: menu.town.OnClickSave() }
                Entry { objectName: "savedataMenu"; icon: "ui_upload"; text: L.s("LB-Title-SaveData"); onClicked: menu.town.OnClickSaveDataMgr() }
                Entry { objectName: "report"; icon: "ui_warning"; text: L.s("LB-Run-ReportProblem"); onClicked: menu.town.OnClickBugReport() }
                Entry { objectName: "wiki"; icon: "ui_book"; text: L.s("LB-Town-Wiki"); onClicked: menu.town.OpenOfficialWiki() }
                Entry { objectName: "chat"; icon: "ui_chat"; text: L.s("LB-Town-Chat"); onClicked: menu.town.OpenOfficialChat() }
                Entry { objectName: "story"; icon: "ui_log"; text: L.s("WORD_SHORT_STORY"); onClicked: menu.town.OnClickOpenShortStory() }
                Entry { objectName: "exit"; icon: "ui_exit"; text: L.s("LB-Town-Exit"); onClicked: menu.town.OnClickExitGame() }
            }
            GameDivider { width: parent.width }
            GameButton {
                objectName: "close"
                width: 180
                anchors.horizontalCenter: parent.horizontalCenter
                text: L.s("WORD_CLOSE")
                onClicked: menu.town.CloseGrandMenu()
            }
        }
    }
}
