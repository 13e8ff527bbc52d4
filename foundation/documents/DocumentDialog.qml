import QtQuick
import Game

// Pages of rows: news, seasons, help. A scene that opens them has one.
Item {
    id: dialog
    anchors.fill: parent

    PrefabDialogManager { id: manager; goPanel: base; tfGrid: holder; list: list }

    Item {
        id: base
        objectName: "document"
        visible: false
        anchors.fill: parent
        CancelOperation { onTargetAction: manager.CloseDialog() }

        GameVeil { anchors.fill: parent }
        GamePanel {
            id: panel
            readonly property real room: dialog.height - 2 * Theme.margin - 100
            width: 412
            height: (list.visible ? Math.min(list.contentHeight, room) : room) + 100
            anchors.centerIn: parent

            GameLongList {
                id: list
                x: 22
                y: 22
                width: 376
                height: panel.height - 100
            }
            Item { id: holder; anchors.fill: list }
            GameButton {
                objectName: "close"
                width: 180
                anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 18 }
                text: L.s("WORD_CLOSE")
                onClicked: manager.CloseDialog()
            }
        }
    }
}
