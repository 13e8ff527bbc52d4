import QtQuick
import Game

// The rankings: one category at a time.
Item {
    id: view
    objectName: "rankingPanel"
    required property ControllerTown town
    anchors.fill: parent

    RankingManager { id: ranking; rankList: entries; lblName: category; lblRange: range; btnPlatform: platform }
    PlatformEnabler { target: platform; enable: true; platforms: ["Android", "iOS"] }  // those with a games service
    SelectCharaListManager {
        id: entries
        gridList: rows
        scrollForInit: list
        async: true
        charaView: viewer.manager
        lblStatus: status
        rowPrefab: Component { RankingRow { } }
    }

    GamePage {
        title: L.s("LB-Town-Rankings")
        tools: GameButton {
            id: platform
            objectName: "leaderboard"
            visible: false
            small: true
            icon: "ui_ranking"
            text: L.s("LB-Ranking-Platform")
            onClicked: ranking.OnClickOpenPlatform()
        }
        buttons: GameButton {
            objectName: "category"
            kind: GameButton.Primary
            icon: "ui_filter"
            text: L.s("LB-Ranking-Category")
            onClicked: ranking.OnOpenSelectCategory()
        }
        onClosed: view.town.OpenMenu()

        Column {
            id: head
            width: parent.width
            spacing: Theme.gap

            Item {
                width: parent.width
                height: total.height
                GameLabel {
                    id: total
                    opacity: category.text ? 0 : 1
                    text: L.s("WORD_TOTAL_RANKING")
                    font.bold: true
                }
                GameLabel {
                    id: category
                    width: range.x - Theme.gap
                    font.bold: true
                    wrapMode: Text.NoWrap
                    elide: Text.ElideRight
                }
                GameLabel {
                    id: range
                    anchors { right: parent.right; verticalCenter: parent.verticalCenter }
                    color: Theme.ash
                    font.pixelSize: Theme.textSmall
                }
            }
            GameLabel {
                id: status
                objectName: "status"
                visible: status.text
                width: parent.width
                padding: 2 * Theme.margin
                horizontalAlignment: Text.AlignHCenter
                color: Theme.ash
            }
        }
        GameList {
            id: list
            anchors { fill: parent; topMargin: head.height + Theme.gap; rightMargin: -Theme.gap }
            Column { id: rows; width: list.width - Theme.gap; spacing: 4 }
        }
    }
    RankedCharaView { id: viewer }
}
