import QtQuick
import Game

// The slab of the town's menu: places above, everything about the game itself below.
GamePanel {
    id: menu
    objectName: "grandMenu"
    required property ControllerTown town
    required property Item extras
    required property Item unionIcon
    width: column.width + 2 * column.x
    height: column.height + 2 * column.y
    anchors.centerIn: parent
    Component.onCompleted: {
        extras.parent = extrasPlace
        unionIcon.parent = unionPlace
    }

    Column {
        id: column
        x: 18
        y: Theme.margin
        width: places.width
        spacing: Theme.gap

        Item {
            width: parent.width
            height: Theme.touchSmall
            Item { id: unionPlace; y: 4; width: 36; height: 36 }
            GameHeading { anchors.centerIn: parent; text: L.s("LB-Title-Menu") }
            GameButton {
                objectName: "close"
                anchors.right: parent.right
                width: Theme.touch
                small: true
                icon: "ui_close"
                onClicked: menu.town.CloseGrandMenu()
            }
        }
        Item { id: extrasPlace; width: parent.width; height: menu.extras.height }
        Item {
            width: parent.width
            height: shortcuts.children.length ? Theme.touchSmall : 0
            GameLabel {
                visible: parent.height
                width: shortcuts.x - 4
                anchors.verticalCenter: parent.verticalCenter
                text: L.s("LB-Town-Recent")
                color: Theme.ash
                font.pixelSize: Theme.textSmall
            }
            GameButtonRow {
                id: shortcuts
                x: 62
                width: parent.width - x
                spacing: 4
                buttonHeight: Theme.touchSmall
                GrandMenuReminder {
                    id: recent
                    buttonList: Array.from(places.children, place => place.shortcut)
                }
            }
        }
        Grid {
            id: places
            spacing: 6
            MenuPlace {
                objectName: "rankings"; town: menu.town; reminder: recent; icon: "ui_ranking"
                text: L.s("LB-Town-Rankings"); onChosen: town.OnClickOpenRanking()
            }
            MenuPlace {
                objectName: "encyclopedia"; town: menu.town; reminder: recent; icon: "ui_book"
                text: L.s("LB-Town-Encyclopedia"); onChosen: town.OpenAchive()
            }
            MenuPlace {
                objectName: "statistics"; town: menu.town; reminder: recent; icon: "ui_statistics"
                text: L.s("LB-Town-Statistics"); onChosen: town.OnClickOpenAnalytics()
            }
            MenuPlace {
                objectName: "adventureLog"; town: menu.town; reminder: recent; icon: "ui_log"
                text: L.s("LB-Town-Log"); onChosen: town.OpenAdventureLog()
            }
            MenuPlace {
                objectName: "bargains"; town: menu.town; reminder: recent; icon: "ui_shop"
                text: L.s("LB-Town-Bargains"); onChosen: town.OnClickOpenShopPartsBargain()
            }
            MenuPlace {
                objectName: "amuletBox"; town: menu.town; reminder: recent
                icon: "item_random_amulet"
                text: L.s("WORD_BTN_PURCHASE_AMULET"); onChosen: town.OnClickOpenPurchaseAmulet()
            }
            MenuPlace {
                objectName: "contractBox"; town: menu.town; reminder: recent
                icon: "item_random_contract"
                text: L.s("WORD_BTN_PURCHASE_FOOD"); onChosen: town.OnClickOpenPurchaseFood()
            }
            MenuPlace {
                objectName: "soulstones"; town: menu.town; reminder: recent; icon: "cur_soulstone"
                text: L.s("LB-Town-Soulstones"); onChosen: town.OnClickOpenPurchaseStone()
            }
        }
        GameDivider { width: parent.width }
        Grid {
            spacing: places.spacing
            GameTile {
                objectName: "optionsMenu"; icon: "ui_settings"
                text: L.s("LB-Title-Options"); onClicked: menu.town.OpenOption()
            }
            GameTile {
                objectName: "news"; icon: "ui_news"
                text: L.s("WORD_RECENT_NEWS"); onClicked: menu.town.OpenNewsList()
            }
            GameTile {
                objectName: "giftCode"; icon: "ui_edit"
                text: L.s("LB-Town-GiftCode"); onClicked: menu.town.OnClickGiftCode()
            }
            GameTile {
                objectName: "savedataMenu"; icon: "ui_upload"
                text: L.s("LB-Title-SaveData"); onClicked: menu.town.OnClickSaveDataMgr()
            }
            GameTile {
                objectName: "wiki"; icon: "ui_help"
                text: L.s("LB-Town-Wiki"); onClicked: menu.town.OpenOfficialWiki()
            }
            GameTile {
                objectName: "chat"; icon: "ui_chat"
                text: L.s("LB-Town-Chat"); onClicked: menu.town.OpenOfficialChat()
            }
            GameTile {
                objectName: "story"; icon: "ui_book"
                text: L.s("WORD_SHORT_STORY"); onClicked: menu.town.OnClickOpenShortStory()
            }
            GameTile {
                objectName: "report"; icon: "ui_warning"
                text: L.s("LB-Run-ReportProblem"); onClicked: menu.town.OnClickBugReport()
            }
        }
        Row {
            spacing: Theme.gap
            MenuVolumes { bgmSlider: music; seSlider: sounds }
            Picture { y: 10; width: 24; height: 24; icon: "ui_music" }
            GameSlider {
                id: music; objectName: "music"; width: 156
                onChanged: value => menu.town.OnChangeBGMVolume(value)
            }
            Picture { y: 10; width: 24; height: 24; icon: "ui_sound_on" }
            GameSlider {
                id: sounds; objectName: "sounds"; width: 156
                onChanged: value => menu.town.OnChangeSEVolume(value)
            }
        }
        GameButtonRow {
            GameButton {
                objectName: "save"; icon: "ui_save"
                text: L.s("LB-Town-Save"); onClicked: menu.town.OnClickSave()
            }
            GameButton {
                objectName: "exit"; icon: "ui_exit"
                text: L.s("LB-Town-Exit"); onClicked: menu.town.OnClickExitGame()
            }
        }
    }
}
