import QtQuick
import Game

// How the last match of versus ended.
Item {
    objectName: "versusResult"
    anchors.fill: parent

    MainVersusManager { id: versus; goComment: comment; ipfComment: words; bodyShareText: L.s("LB-Versus-Share") }

    GamePage {
        title: L.s("LB-Versus-Result")
        contentHeight: column.height
        onClosed: versus.OnClickBack()
        buttons: GameButton {
            objectName: "toTown"
            icon: "ui_town"
            text: L.s("LB-Versus-ToTown")
            onClicked: versus.OnClickReturnToTown()
        }

        Column {
            id: column
            width: parent.width
            spacing: Theme.gap

            Picture { width: parent.width; height: 200; texture: "scene_versus"; fill: Picture.Crop }
            GameHeading {
                objectName: "verdict"
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
                font.pixelSize: Theme.textTitle
                color: Qt.tint(versus.VersusBattleResultColor(), Qt.alpha(Theme.bone, 0.5))
                text: versus.VersusBattleWin() ? L.s("LB-Versus-Won") : L.s("LB-Versus-Lost")
            }
            GameLabel {
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
                bottomPadding: Theme.gap
                text: versus.Summary()
            }
            GameButtonRow {
                GameButton { objectName: "log"; text: L.s("LB-Battle-Log"); onClicked: versus.OnClickOpenLog() }
                GameButton {
                    objectName: "write"
                    text: L.s("LB-Versus-Comment")
                    onClicked: versus.OnClickOpenComment()
                }
                GameButton { objectName: "share"; text: L.s("LB-End-Share"); onClicked: versus.OnClickShareResult() }
            }
        }
    }
    GamePage {
        id: comment
        objectName: "commentWindow"
        visible: false
        title: L.s("LB-Versus-Comment")
        contentHeight: words.height
        onClosed: comment.visible = false
        buttons: GameButton {
            objectName: "keep"
            kind: GameButton.Primary
            text: L.s("WORD_OK")
            onClicked: versus.OnClickSetComment()
        }
        GameTextField {
            id: words
            objectName: "words"
            width: parent.width
            maximumLength: 60
            onVisibleChanged: if (visible) forceActiveFocus(); else focus = false
        }
    }
}
