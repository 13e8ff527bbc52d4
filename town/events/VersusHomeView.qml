import QtQuick
import Game

// What versus is, and the way in.
GamePage {
    id: page
    objectName: "versusHomePanel"
    title: L.s("WORD_VERSUS")
    contentHeight: column.height
    onClosed: versus.OnClickCloseWindow()

    tools: [
        GameButton { objectName: "help"; small: true; icon: "ui_help"; onClicked: versus.OnClickHelpForVersus() },
        GameButton {
            objectName: "rewards"
            small: true
            icon: "ui_gift"
            text: L.s("LB-Season-Shop")
            onClicked: versus.OnClickHelpForRewards()
        }
    ]
    buttons: [
        GameButton {
            objectName: "ranking"
            icon: "ui_ranking"
            text: L.s("LB-Season-Ranking")
            onClicked: versus.OnClickOpenRanking()
        },
        GameButton {
            objectName: "prepare"
            kind: GameButton.Primary
            text: L.s("LB-Versus-Prepare")
            onClicked: versus.OnClickPrepareBattle()
        }
    ]

    Column {
        id: column
        width: parent.width
        spacing: Theme.gap
        TownVersusHomeManager { id: versus }

        Picture { width: parent.width; height: 220; texture: "scene_versus"; fill: Picture.Crop }
        GameLabel { width: parent.width; text: L.s("LB-Versus-About"); bottomPadding: Theme.gap }
    }
}
