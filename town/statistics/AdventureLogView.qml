import QtQuick
import Game

// The town's log.
GamePage {
    objectName: "logPanel"
    title: L.s("LB-Town-Log")
    contentHeight: Math.max(160, body.height)
    onClosed: log.CloseWindow()

    TownAdvLogManager { id: log; lblBody: body }
    GameList {
        id: list
        anchors.fill: parent
        GameLabel { id: body; objectName: "entries"; width: list.width - Theme.gap }
    }
    GameLabel {
        visible: !body.text
        anchors.fill: parent
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
        text: L.s("LB-Town-LogEmpty")
        color: Theme.ash
    }
}
