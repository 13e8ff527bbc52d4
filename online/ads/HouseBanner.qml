import QtQuick
import Game

// The strip below the scenes.
Rectangle {
    objectName: "banner"
    z: -1                                        // covers and dialogs lie above it
    anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
    height: 50
    color: Theme.night

    Rectangle { width: parent.width; height: Theme.line; antialiasing: true; color: Theme.iron }
    Picture {
        id: lantern
        x: Theme.margin + (parent.width - Math.min(parent.width, Theme.column)) / 2
        width: Theme.iconSmall
        height: width
        anchors.verticalCenter: parent.verticalCenter
        icon: "ui_town"
        color: Theme.ember
    }
    Column {
        anchors {
            left: lantern.right
            right: parent.right
            leftMargin: Theme.gap
            rightMargin: Theme.margin
            verticalCenter: parent.verticalCenter
        }
        GameLabel {
            width: parent.width
            text: L.s("LB-Ads-Banner")
            wrapMode: Text.NoWrap
            elide: Text.ElideRight
        }
        GameLabel {
            width: parent.width
            text: L.s("LB-Ads-Own")
            color: Theme.ash
            font.pixelSize: Theme.textSmall
            wrapMode: Text.NoWrap
            elide: Text.ElideRight
        }
    }
}
