import QtQuick
import Game

// The pick-one dialog. A scene that offers choices has one.
Item {
    id: dialog
    anchors.fill: parent

    ExDropdownManager { gmo: base; grid: grid; lblNum: numBinding }

    Item {
        id: base
        objectName: "dropdown"
        visible: false
        anchors.fill: parent
        CancelOperation { onTargetAction: cancel.clicked() }

        GridExDropdownManager {
            id: grid
            gridList: rows
            scrollForInit: list
            useIndicator: true
            goIndicator: indicator
            btnCancel: cancel
            coverCancel: cover
            goFilter: filter
            rowPrefab: Component { DropdownRow { } }
        }
        GMOQuickFilter { id: quickFilter; parentGMO: rows; ipfFilter: filter; scrollForInit: list }

        GameVeil { id: cover; objectName: "cover"; anchors.fill: parent }
        GamePanel {
            width: Math.min(parent.width - 2 * Theme.margin, 410)
            height: column.height + 36
            anchors.centerIn: parent

            Column {
                id: column
                x: 18
                y: 18
                width: parent.width - 2 * x
                spacing: 10

                Item {
                    width: parent.width
                    height: heading.text ? heading.implicitHeight : 0
                    GameHeading {
                        id: heading
                        width: parent.width
                        horizontalAlignment: Text.AlignHCenter
                        wrapMode: Text.Wrap
                        maximumLineCount: 3
                        AttachVisualText { id: numBinding; useLang: false }
                    }
                }
                GameTextField {
                    id: filter
                    objectName: "filter"
                    width: parent.width
                    leftPadding: 38
                    placeholder: L.s("LB-Shop-Search")
                    onChanged: quickFilter.UpdateFilter()
                    Picture {
                        x: 11
                        width: 20
                        height: 20
                        anchors.verticalCenter: parent.verticalCenter
                        icon: "ui_search"
                        color: Theme.ash
                    }
                }
                GameList {
                    id: list
                    width: parent.width
                    height: Math.max(Theme.row, Math.min(rows.height, dialog.height - 220))
                    Column {
                        id: rows
                        width: parent.width - (list.interactive ? 8 : 0)
                        spacing: 4
                    }
                    EmptyListNote { parent: list; visible: rows.height === 0 && !indicator.visible }
                    Picture {
                        id: indicator
                        parent: list
                        anchors.centerIn: parent
                        width: Theme.iconSmall
                        height: Theme.iconSmall
                        icon: "ui_time"
                        color: Theme.ash
                    }
                }
                GameButton {
                    id: cancel
                    objectName: "cancel"
                    width: 180
                    anchors.horizontalCenter: parent.horizontalCenter
                    text: L.s("WORD_CLOSE")
                }
            }
        }
    }
}
