import QtQuick
import Game

// The jail: its corpses, the holding cell, the market and the trade-in.
Item {
    objectName: "jailPanel"
    anchors.fill: parent
    TownJailScreen { id: jail; lblBtnJail: cells.caption; lblBtnTemp: holding.caption }

    Picture { anchors.fill: parent; texture: "place_jail"; fill: Picture.Crop }
    GamePage {
        title: L.s("WORD_JAIL")
        veiled: false
        contentHeight: doors.height
        tools: GameButton { objectName: "help"; icon: "ui_help"; small: true; onClicked: jail.OnClickHelp() }
        onClosed: jail.OnClickClose()

        Column {
            id: doors
            width: parent.width
            spacing: Theme.gap

            Picture { width: parent.width; height: 150; texture: "page_jail"; fill: Picture.Crop }
            FacilityDoor {
                id: cells
                objectName: "corpses"
                icon: "cap_jail"
                about: L.s("LB-Jail-AboutJail")
                onClicked: jail.OnClickJailList()
            }
            FacilityDoor {
                id: holding
                objectName: "holdingCell"
                icon: "item_holding_cell"
                about: L.s("LB-Jail-AboutCell")
                onClicked: jail.OnClickTempJail()
            }
            FacilityDoor {
                objectName: "market"
                icon: "cap_corpse_market"
                text: L.s("WORD_BTN_CORPSE_MARKET")
                about: L.s("LB-Jail-AboutMarket")
                onClicked: jail.OnClickOpenMarket()
            }
            FacilityDoor {
                objectName: "tradein"
                icon: "cap_corpse_trade"
                text: L.s("WORD_BTN_CORPSE_TRADE")
                about: L.s("LB-Jail-AboutTrade")
                onClicked: jail.OnClickOpenTradein()
            }
        }
    }
}
