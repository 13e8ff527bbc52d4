import QtQuick
import Game

// Tells a new player what the town is for, and points to the roster's empty slot.
Column {
    objectName: "firstHint"
    spacing: 4
    bottomPadding: 4
    VCDungeonEventMsg { id: typewriter; lblBody: aside }
    Component.onCompleted: typewriter.SetData(L.s("LB-Town-FirstAside"))

    GameLabel {
        id: aside
        width: parent.width
        height: 24
        horizontalAlignment: Text.AlignHCenter
        color: Theme.ash
    }
    GameLabel {
        width: parent.width
        horizontalAlignment: Text.AlignHCenter
        text: L.s("LB-Town-FirstHint")
        font { pixelSize: Theme.textBody + 2; bold: true }
    }
    Picture { x: parent.width - 70; width: 28; height: 28; icon: "ui_down"; color: Theme.ember }
}
