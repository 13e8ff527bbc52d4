import QtQuick
import Game

// The save-data screen, over the scene that opens it: `screen.open()`. On the title it has other buttons than in the
// town. The scene has a ListDialog, too.
Item {
    id: page
    property alias inTitle: screen.inTitle
    function open() { screen.SetVisual() }

    PSaveDataMgr {
        id: screen
        gmoPanel: panel
        infoLocal: local.window
        infoGS: server.window
        infoPL: cloud.window
        lblUserID: user
        btnUploadGS: server.button
        btnUploadPL: cloud.button
        btnDownloadGS: server.download
        btnDownloadPL: cloud.download
        btnPublishBKCode: publish
        btnUseBKCode: useCode
        btnResetData: reset
        btnDeleteAccount: deleteAccount
        btnDownloadTotal: restore
    }

    Item {
        id: panel
        objectName: "savedata"
        visible: false
        anchors.fill: parent
        CancelOperation { onTargetAction: screen.OnClickClose() }

        GameVeil { anchors.fill: parent }
        GamePanel {
            width: Math.min(parent.width - 32, 480)
            height: Math.min(parent.height - 32, copies.height + help.height + close.height + 4 * Theme.margin)
            anchors.centerIn: parent

            GameHeading {
                x: Theme.margin + 6
                anchors.verticalCenter: help.verticalCenter
                text: L.s("LB-Title-SaveData")
            }
            GameButton {
                id: help
                objectName: "help"
                x: parent.width - width - Theme.margin
                y: Theme.margin
                icon: "ui_help"
                onClicked: screen.OnClickHelp()
            }

            GameList {
                anchors {
                    left: parent.left
                    right: parent.right
                    top: help.bottom
                    bottom: close.top
                    margins: Theme.margin
                }

                Column {
                    id: copies
                    width: parent.width
                    spacing: Theme.gap

                    SaveDataCard {
                        id: local
                        objectName: "local"
                        width: parent.width
                        icon: "ui_save"
                        about: L.s("LB-Save-AboutLocal")
                        button.visible: false
                    }
                    SaveDataCard {
                        id: server
                        objectName: "server"
                        width: parent.width
                        icon: "ui_online"
                        about: L.s("LB-Save-AboutServer")
                        text: L.s("LB-Save-UploadGS")
                        onClicked: screen.OnClickUploadGS()
                    }
                    SaveDataCard {
                        id: cloud
                        objectName: "cloud"
                        width: parent.width
                        icon: "ui_upload"
                        about: L.s("LB-Save-AboutCloud")
                        text: L.s("LB-Save-UploadPL")
                        onClicked: screen.OnClickUploadPL()
                    }
                    GameLabel {
                        id: user
                        width: parent.width
                        topPadding: Theme.gap
                        horizontalAlignment: Text.AlignHCenter
                        color: Theme.ash
                        font.family: Fonts.code
                    }
                    GameButton {
                        id: publish
                        objectName: "publish"
                        width: parent.width
                        kind: GameButton.Primary
                        text: L.s("LB-Save-Publish")
                        onClicked: screen.OnClickPublishBK()
                    }
                    GameButton {
                        id: restore
                        objectName: "restore"
                        width: parent.width
                        kind: GameButton.Primary
                        text: L.s("LB-Save-Restore")
                        onClicked: screen.OnClickDownloadTotal()
                    }
                    GameButton {
                        id: useCode
                        objectName: "useCode"
                        width: parent.width
                        text: L.s("LB-Save-UseCode")
                        onClicked: screen.OnClickUseBK()
                    }
                    Row {
                        width: parent.width
                        spacing: Theme.gap
                        GameButton {
                            id: reset
                            objectName: "reset"
                            width: (parent.width - parent.spacing) / 2
                            kind: GameButton.Danger
                            text: L.s("LB-Save-Reset")
                            onClicked: screen.OnClickResetData()
                        }
                        GameButton {
                            id: deleteAccount
                            objectName: "deleteAccount"
                            width: reset.width
                            kind: GameButton.Danger
                            text: L.s("LB-Save-DeleteAccount")
                            onClicked: screen.OnClickDeleteAccount()
                        }
                    }
                }
            }
            GameButton {
                id: close
                objectName: "close"
                anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: Theme.margin }
                text: L.s("WORD_CLOSE")
                onClicked: screen.OnClickClose()
            }
        }
    }
}
