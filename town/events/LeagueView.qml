import QtQuick
import Game

// The running league.
GamePage {
    id: page
    objectName: "leaguePanel"
    required property ControllerTown town
    title: L.s("LB-Town-League")
    contentHeight: column.height
    onClosed: page.town.OpenMenu()

    tools: Item {
        width: details.width
        height: details.height
        NewsPrefabRowManager { id: link }
        GameButton {
            id: details
            objectName: "details"
            small: true
            icon: "ui_info"
            text: L.s("LB-Season-Details")
            onClicked: link.OpenURL()
        }
    }
    buttons: [
        GameButton { objectName: "missions"; text: L.s("LB-Season-Missions"); onClicked: league.OnClickOpenMissions() },
        GameButton { objectName: "rewards"; text: L.s("LB-Season-Shop"); onClicked: league.OnClickOpenRewards() },
        GameButton {
            objectName: "ranking"
            kind: GameButton.Primary
            text: L.s("LB-Season-Ranking")
            onClicked: league.OnClickOpenRanking()
        }
    ]

    Column {
        id: column
        width: parent.width
        spacing: Theme.gap
        TownLeagueManager { id: league; lblName: name; lblSpan: span; imgMain: banner; btnURL: link }

        Picture { width: parent.width; height: 220; fill: Picture.Crop; AttachVisualRawImage { id: banner } }
        GameHeading {
            objectName: "name"
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
            AttachVisualText { id: name; useLang: false }
        }
        GameLabel {
            id: dates
            objectName: "span"
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
            color: Theme.gold
            lineHeight: 0.85
            AttachVisualText { id: span; useLang: false }
        }
        GameLabel {
            visible: dates.text
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
            text: L.s("LB-JapanTime")
            color: Theme.ash
            font.pixelSize: Theme.textSmall
        }
        GameLabel { width: parent.width; text: L.s("LB-League-About"); color: Theme.ash; bottomPadding: Theme.gap }
    }
}
