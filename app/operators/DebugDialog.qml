import QtQuick
import Game

// The operators' dialog in a run.
Item {
    anchors.fill: parent

    component Caption: GameLabel {
        width: Math.floor((parent.width - Theme.gap) / 2)
        height: Theme.touchSmall
        verticalAlignment: Text.AlignVCenter
    }

    ForAdminAccountHandler { }
    ForAdminAccountManager {
        id: admin
        goDialog: page
        ipfFloor: floor
        ipfScore: score
        ipfAchiveVal: count
        tglPInvis: player
        tglEInvis: enemy
    }
    GamePage {
        id: page
        objectName: "debugDialog"
        visible: false
        title: "Debug"
        contentHeight: controls.height
        onClosed: admin.CloseDialog()

        Flow {
            id: controls
            readonly property real half: Math.floor((width - spacing) / 2)
            width: parent.width
            spacing: Theme.gap

            Caption { text: "Floor" }
            GameTextField { id: floor; objectName: "floor"; width: controls.half; onChanged: admin.OnChangeFloor() }
            Caption { text: "Score" }
            GameTextField { id: score; objectName: "score"; width: controls.half; onChanged: admin.OnChangeScore() }
            Caption { text: "Statistics count as" }
            GameTextField {
                id: count
                objectName: "count"
                width: controls.half
                onChanged: admin.OnChangeAchiveVal()
            }
            GameToggle {
                id: player
                objectName: "invinciblePlayer"
                width: parent.width
                text: "Invincible player"
                onChanged: admin.OnChangeTglInvs()
            }
            GameToggle {
                id: enemy
                objectName: "invincibleEnemy"
                width: parent.width
                text: "Invincible enemy"
                onChanged: admin.OnChangeTglInvs()
            }
            GameButton {
                objectName: "slayPlayer"
                width: controls.half
                kind: GameButton.Danger
                text: "Slay player"
                onClicked: admin.OnClickPSlain()
            }
            GameButton {
                objectName: "slay"
                width: controls.half
                text: "Slay enemy"
                onClicked: admin.OnClickESlain()
            }
            GameButton {
                objectName: "leaveCorpse"
                width: controls.half
                text: "Leave this corpse"
                onClicked: admin.OnClickAnswerCorpse(false)
            }
            GameButton {
                objectName: "searchCorpse"
                width: controls.half
                text: "Search this corpse"
                onClicked: admin.OnClickAnswerCorpse(true)
            }
            Caption { width: parent.width; text: "The second room ahead holds" }
            GameButton { objectName: "boss"; width: controls.half; text: "A boss"; onClicked: admin.OnClickGoBoss() }
            GameButton {
                objectName: "roamer"
                width: controls.half
                text: "A wanderer"
                onClicked: admin.OnClickGoRoamer()
            }
            GameButton {
                objectName: "season"
                width: controls.half
                text: "The season's boss"
                onClicked: admin.OnClickGoSeason()
            }
            GameButton {
                objectName: "alter"
                width: controls.half
                text: "An altered battle"
                onClicked: admin.OnClickGoAlter()
            }
        }
    }
}
