import QtQuick
import Game

// One adventurer of a ranking: who it was, its last words, its skills.
Item {
    id: view
    readonly property alias manager: viewer
    anchors.fill: parent

    EasyCharaViewManager {
        id: viewer
        goDialog: page
        lblName: name
        imgJob: picture
        lblBody: words
        lblDead: slayer
        skills: skills
    }
    UsingSkillListManager { id: skills; gridList: rows; scrollForInit: list; rowPrefab: Component { SkillRow { } } }

    GamePage {
        id: page
        objectName: "viewer"
        visible: false
        title: L.s("LB-Ranking-Adventurer")
        contentHeight: column.height
        tools: GameButton {
            objectName: "report"
            small: true
            icon: "ui_warning"
            text: L.s("LB-Ranking-Report")
            onClicked: viewer.OnClickReport()
        }
        onClosed: page.visible = false

        GameList {
            id: list
            anchors.fill: parent
            Column {
                id: column
                width: list.width
                spacing: Theme.gap

                Row {
                    spacing: Theme.gap
                    Picture { id: picture; width: 110; height: 120 }
                    Column {
                        width: column.width - picture.width - Theme.gap
                        anchors.verticalCenter: parent.verticalCenter
                        spacing: Theme.gap
                        GameLabel { id: name; objectName: "name"; width: parent.width; font.bold: true }
                        GameLabel { id: slayer; width: parent.width; color: Theme.wound }
                    }
                }
                GameLabel {
                    id: words
                    objectName: "words"
                    width: parent.width
                    horizontalAlignment: Text.AlignHCenter
                    color: Theme.wisp
                }
                GameDivider { width: parent.width }
                Column { id: rows; objectName: "skills"; width: parent.width; spacing: 2 }
            }
        }
    }
}
