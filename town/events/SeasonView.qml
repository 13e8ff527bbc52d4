import QtQuick
import Game

// The season: its banner, and all that belongs to it.
GamePage {
    id: page
    objectName: "seasonPanel"
    required property ControllerTown town
    title: L.s("LB-Season-Title")
    contentHeight: column.height
    onClosed: page.town.OpenMenu()

    tools: GameButton {
        objectName: "details"
        small: true
        icon: "ui_info"
        text: L.s("LB-Season-Details")
        onClicked: page.town.OnClickOpenSeasonEventDetail()
    }

    Column {
        id: column
        width: parent.width
        spacing: Theme.gap
        TownSeasonScreen { placeForSeasonPrefab: banner }

        Column { id: banner; width: parent.width; bottomPadding: Theme.gap }
        GameButtonRow {
            GameButton {
                objectName: "missions"
                kind: GameButton.Primary
                icon: "ui_mission"
                text: L.s("LB-Season-Missions")
                onClicked: page.town.OnClickOpenMissionSeason()
            }
            GameButton {
                objectName: "totalRewards"
                icon: "ui_gift"
                text: L.s("LB-Season-TotalRewards")
                onClicked: page.town.OnClickOpenTotalRewardsSeason()
            }
        }
        GameButtonRow {
            GameButton {
                objectName: "shop"
                icon: "ui_shop"
                text: L.s("LB-Town-Shop")
                onClicked: page.town.OnClickOpenShopSeason()
            }
            GameButton {
                objectName: "ranking"
                icon: "ui_ranking"
                text: L.s("LB-Season-Ranking")
                onClicked: page.town.OnClickOpenTotalRankingSeason()
            }
        }
    }
}
