import QtQuick
import Game

// The shops and the bargains, and over them the sheet on which one offer is bought.
Item {
    id: view
    required property ControllerTown town
    objectName: "shopPanel"
    anchors.fill: parent

    component Purse: GameRow {
        id: purse
        readonly property alias icon: icon
        readonly property alias amount: amount
        visible: amount.text
        width: 104
        height: Theme.touchSmall
        Picture { id: icon; x: 8; width: 26; height: width; anchors.verticalCenter: parent.verticalCenter }
        GameLabel {
            id: amount
            objectName: "amount"
            anchors { left: icon.right; right: parent.right; margins: 6; verticalCenter: parent.verticalCenter }
            wrapMode: Text.NoWrap
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: Theme.textTiny
            font.bold: true
        }
    }

    TownMissionManager {
        id: shop
        lblTitle: page.heading
        listView: list
        ipfFilter: filter
        goNothing: nothing
        aboutRow1: about1
        aboutRow2: about2
        goEventPoint: purses
        goBtnHelpGSItems: help
        imgIconCurrency0: first.icon
        imgIconCurrency1: second.icon
        lblCurrency0: first.amount
        lblCurrency1: second.amount
        confirm: sheet.screen
    }

    GamePage {
        id: page
        onClosed: view.town.OnClickOpenMenu()
        tools: GameButton {
            id: help
            objectName: "help"
            small: true
            icon: "ui_help"
            onClicked: shop.OnClickShopHelp()
        }
        buttons: [
            GameButton {
                objectName: "shops"
                small: true
                text: L.s("LB-Shop-Others")
                onClicked: view.town.OnClickOpenShopMain()
            },
            GameButton {
                objectName: "capacities"
                small: true
                text: L.s("LB-Shop-Capacity")
                onClicked: shop.SetListForTags("Capacity")
            },
            GameButton {
                objectName: "mainMissions"
                small: true
                text: L.s("LB-Shop-MainMissions")
                onClicked: shop.SetListForDaily()
            }
        ]

        Item {
            id: bar
            visible: !about1.visible
            width: parent.width
            height: Theme.touchSmall

            Row {
                id: purses
                spacing: Theme.gap
                Purse { id: first; objectName: "currency0"; onClicked: shop.OnClickCurrencyHelp(0) }
                Purse { id: second; objectName: "currency1"; onClicked: shop.OnClickCurrencyHelp(1) }
            }
            HeaderValue {                                 // what bargains cost
                id: fragments
                visible: !purses.visible
                anchors.verticalCenter: parent.verticalCenter
                icon: "cur_death_fragment"
                type: LblHeaderSoulstone.FLAGOFDEATH
            }
            GameTextField {
                id: filter
                objectName: "filter"
                x: (purses.visible ? purses.width : fragments.width) + Theme.gap
                width: parent.width - x
                maximumLength: 40
                placeholder: L.s("LB-Shop-Search")
                onChanged: shop.UpdateFilter()
            }
        }
        GameLongList {
            id: list
            anchors { fill: parent; topMargin: bar.height + Theme.gap }
            rowHeight: 96
            spacing: 6
        }
        GameLabel {
            id: nothing
            objectName: "nothing"
            anchors.centerIn: parent
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
            color: Theme.ash
            text: L.s("LB-Shop-Nothing")
        }
        Column {
            width: parent.width
            anchors.verticalCenter: parent.verticalCenter
            spacing: 2 * Theme.gap
            GameLabel { id: about1; objectName: "about"; width: parent.width; text: L.s("LB-Shop-AboutMissions") }
            GameLabel { id: about2; width: parent.width; color: Theme.ash; text: L.s("LB-Shop-AboutRewards") }
        }
    }
    PurchaseSheet { id: sheet; shop: shop }
}
