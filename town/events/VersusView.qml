import QtQuick
import Game

// The steps to a match.
GamePage {
    id: page
    objectName: "versusPanel"
    title: L.s("LB-Versus-Prepare")
    contentHeight: column.height
    onClosed: versus.OnClickCloseWindow()

    buttons: [
        GameButton {
            objectName: "switch"
            text: L.s("LB-Versus-Lasting")
            onClicked: versus.OnClickSwitchPermanentParameter()
        },
        GameButton {
            objectName: "roster"
            kind: GameButton.Primary
            text: L.s("LB-Versus-ToRoster")
            onClicked: versus.OnClickCloseWindow()
        }
    ]

    component Step: Row {
        property alias texture: picture.texture
        property alias text: label.text
        width: parent.width
        spacing: Theme.margin
        Picture { id: picture; width: 96; height: 96 }
        GameLabel { id: label; width: parent.width - x; anchors.verticalCenter: parent.verticalCenter }
    }

    Column {
        id: column
        width: parent.width
        spacing: Theme.gap
        bottomPadding: Theme.gap
        TownVersusManager { id: versus; permanents: lasting }

        Step { texture: "scene_hall_of_fame"; text: L.s("LB-Versus-Step1") }
        Step { texture: "scene_versus"; text: L.s("LB-Versus-Step2") }
        Step { texture: "scene_ranking"; text: L.s("LB-Versus-Step3") }
        GameLabel {
            id: lasting
            objectName: "lasting"
            visible: false
            width: parent.width
            color: Theme.wisp
            text: L.s("LB-Versus-AboutLasting")
        }
    }
}
