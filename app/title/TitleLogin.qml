import QtQuick
import Game

// The player's account, and a place to type in another one.
Item {
    id: dialog
    anchors.fill: parent
    function open() { login.OnClickOpenDialog() }

    Item {
        objectName: "loginPanel"
        visible: false
        anchors.fill: parent
        ServerLoginManager { id: login; ipfUserID: user; ipfUserPS: password; openURL: about }
        NewsPrefabRowManager { id: about; urlLang: "URL-TroubleSaveData"; urlTitleLang: "NM-URL-TroubleSaveData" }
        CancelOperation { onTargetAction: login.OnClickCloseDialog() }

        GameVeil { anchors.fill: parent }
        GamePanel {
            width: 390
            height: form.height + 44
            anchors.centerIn: parent

            Column {
                id: form
                x: 24
                y: 22
                width: parent.width - 2 * x
                spacing: 12
                GameHeading {
                    width: parent.width
                    horizontalAlignment: Text.AlignHCenter
                    text: L.s("LB-Login-Do")
                    GameButton {
                        objectName: "aboutLogin"
                        anchors { right: parent.right; verticalCenter: parent.verticalCenter }
                        small: true
                        icon: "ui_help"
                        onClicked: login.OnClickAbout()
                    }
                }
                GameLabel { text: L.s("LB-Login-UserID"); color: Theme.ash; font.pixelSize: Theme.textSmall }
                GameTextField { id: user; objectName: "user"; width: parent.width; font.family: Fonts.code }
                GameLabel { text: L.s("LB-Login-Password"); color: Theme.ash; font.pixelSize: Theme.textSmall }
                GameTextField {
                    id: password
                    objectName: "password"
                    width: parent.width
                    font.family: Fonts.code
                    echoMode: TextInput.Password
                }
                Row {
                    id: buttons
                    width: parent.width
                    spacing: Theme.gap
                    GameButton {
                        objectName: "closeLogin"
                        width: (buttons.width - buttons.spacing) / 2
                        text: L.s("WORD_CLOSE")
                        onClicked: login.OnClickCloseDialog()
                    }
                    GameButton {
                        objectName: "doLogin"
                        width: (buttons.width - buttons.spacing) / 2
                        kind: GameButton.Primary
                        text: L.s("LB-Login-Do")
                        onClicked: login.OnClickLogin()
                    }
                }
            }
        }
    }
}
