pragma ComponentBehavior: Bound
import QtQuick
import Game

// What the player has done in all runs together, has collected, and has achieved with each job.
GamePage {
    id: page
    objectName: "statisticsPanel"
    required property ControllerTown town
    title: L.s("LB-Town-Statistics")
    onClosed: town.OpenMenu()
    tools: GameButton {
        id: platform
        objectName: "achievements"
        small: true
        icon: "ui_ranking"
        text: L.s("LB-Stat-Achievements")
        onClicked: analytics.OnClickOpenPlatform()
    }

    component Sheet: GameList {
        anchors { fill: parent; topMargin: Theme.touch + Theme.gap; rightMargin: -Theme.gap }
    }

    UserAnalyticsManager { id: analytics; btnPlatform: platform }
    CharaAnalyticsListManager { gridList: jobs; rowPrefab: Component { JobRecordRow { } } }

    GameTabs {
        id: tabs
        width: parent.width
        pages: [L.s("LB-Stat-Records"), L.s("LB-Stat-Collections"), L.s("LB-Dict-Jobs")]
    }
    Sheet {
        visible: tabs.index === 0
        Column {
            width: tabs.width
            StatisticGroup {
                manager: analytics; title: L.s("LB-Stat-Runs"); always: 4
                keys: ["PLAYNUM", "PLAY_TIME_SUM", "SCORE", "CLEARFLOOR", "CLEARFLOORNM", "CLEARFLOORHL", "ROOMNUM",
                    "SCORE_VERSUS"]
            }
            StatisticGroup {
                manager: analytics; title: L.s("LB-Dict-Enemies")
                keys: ["KILLTOTAL", "KILLBOSS", "KILLCONQUEST", "KILLDISASTER", "KILLPROPHET", "KILLPCORPSE"]
            }
            StatisticGroup {
                manager: analytics; title: L.s("LB-Stat-Finds")
                keys: ["PICKTOTAL", "PICKITEM", "PICKLEGEND", "PICKSKILL", "PICKEVENT"]
            }
            StatisticGroup {
                manager: analytics; title: L.s("LB-Stat-Fights"); always: 2
                keys: ["DAMAGETOTAL", "DAMAGEMAX", "USESKILLNUM", "USEDSKILLNUM", "HITNUM", "TAKEHITNUM", "MISSNUM",
                    "AVOIDNUM", "PARRYNUM", "BUFFNUM", "DEBUFFNUM", "TAKEDEBUFFNUM", "RESISTNUM"]
            }
        }
    }
    Sheet {
        visible: tabs.index === 1
        Column {
            width: tabs.width
            Repeater {
                model: ["ALL", "ENEMY_ALL", "BOSS", "CONQUEST", "DISASTER", "SKILL", "AMULET", "FOOD", "LEGEND", "JOB"]
                StatisticLine {
                    id: line
                    required property string modelData
                    name: "COMPLETE_" + modelData
                    width: tabs.width
                    height: 49
                    Component.onCompleted: analytics.Add(figure)
                    TextForUserAnalytics {
                        id: figure
                        lblTarget: line.value
                        useComplete: true
                        comKey: TextForUserAnalytics[line.name]
                    }
                    GameBar { y: 25; width: line.width; color: Theme.ember; part: figure.share }
                }
            }
        }
    }
    Sheet {
        visible: tabs.index === 2
        Column { id: jobs; width: tabs.width; spacing: 6 }
    }
}
