import QtQuick
import Game

// The player's hunt and a friend's.
GamePage {
    objectName: "huntPanel"
    title: L.s("LB-Town-Hunt")
    contentHeight: cards.height
    tools: GameButton {
        objectName: "help"
        width: Theme.touch
        small: true
        icon: "ui_help"
        onClicked: hunt.OnClickHelp()
    }
    onClosed: hunt.OnClickClose()

    VCTownHunt { id: hunt; lblBtnMy: own.label; lblBtnYour: shared.label }

    Column {
        id: cards
        width: parent.width
        spacing: Theme.gap
        HuntCard {
            id: own
            objectName: "own"
            landscape: "place_hunt"
            emblem: "dungeon_hunt"
            hint: L.s("LB-Hunt-Own")
            onClicked: hunt.OnClickBtnMy()
        }
        HuntCard {
            id: shared
            objectName: "friend"
            landscape: "place_hunt_friend"
            emblem: "dungeon_hunt_friend"
            hint: L.s("LB-Hunt-Friend")
            onClicked: hunt.OnClickBtnYour()
        }
        UnionNote { text: L.s("LB-Hunt-Start") }
    }
}
