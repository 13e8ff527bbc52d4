import QtQuick
import Game

// The game's version. What operators see behind it is written for them.
PointerArea {
    id: button
    objectName: "version"
    implicitWidth: version.implicitWidth + 2 * Theme.gap
    implicitHeight: Theme.touchSmall
    onClicked: info.DoAction()

    BtnCommonVersionInfo { id: info; lblVersion: version; goMenu: menu }
    GameLabel { id: version; anchors.centerIn: parent; color: Theme.ash; font.pixelSize: Theme.textSmall }

    GameVeil {
        id: menu
        visible: false
        anchors.fill: parent

        Column {
            readonly property int control: 36
            x: control
            y: control
            width: parent.width - 2 * x
            spacing: control / 2

            Column {
                width: parent.width
                GameTextField { id: amount; width: parent.width; height: 36; text: "0" }
                GameButton {
                    width: parent.width
                    height: 36
                    text: "通貨の獲得/Gain currency"
                    onClicked: info.GainCurrencies(amount.text)
                }
            }
            Column {
                width: parent.width
                visible: info.inRun
                GameTextField { id: floor; objectName: "gotoFloor"; width: parent.width; height: 36; text: "0" }
                GameButton {
                    objectName: "goto"
                    width: parent.width
                    height: 36
                    text: "特定フロアへ移動/Go to floor"
                    onClicked: info.GoToFloor(floor.text)
                }
            }
            Column {
                width: parent.width
                visible: info.inRun
                GameTextField { id: event; width: parent.width; height: 36 }
                GameButton {
                    width: parent.width
                    height: 36
                    text: "指定したイベントを配置/Put selected event"
                    onClicked: info.PutEvent(event.text)
                }
            }
            Column {
                width: parent.width
                visible: info.inRun
                GameTextField { id: passive; width: parent.width; height: 36 }
                GameTextField { id: level; width: parent.width; height: 36; text: "0" }
                GameButton {
                    width: parent.width
                    height: 36
                    text: "永続能力獲得/Earn passive"
                    onClicked: info.EarnPassive(passive.text, level.text)
                }
            }
            GameButton { width: parent.width; height: 36; text: "閉じる/Close"; onClicked: info.Close() }
        }
    }
}
