import QtQuick
import Game

// The header of town and dungeon, over the scene's upper edge. Above: status line and menu; below: what the player has.
// Scenes refresh it when the service has answered: `DUVManager { onLoggedIn: header.refresh() }`
Item {
    id: header
    function refresh() { screen.SetVisual() }
    width: parent ? parent.width : 450
    height: 92

    NewHeaderScreen {
        id: screen
        screenMain: main
        gmoShard: shards
        gmoFloor: floor
        gmoCurrencyList: list
        imgBtnDungeon: dungeon
        imgBtnMenu: menuGround
        frees: [first.slot, second.slot, third.slot, fourth.slot, fifth.slot, sixth.slot]
    }

    Item {
        id: main
        anchors.fill: parent

        Rectangle {
            width: parent.width
            height: parent.height + 14
            gradient: Gradient {
                GradientStop { position: 0; color: Theme.night }
                GradientStop { position: 0.8; color: Qt.alpha(Theme.night, 0.8) }
                GradientStop { position: 1; color: Qt.alpha(Theme.night, 0) }
            }
        }

        PointerArea {
            objectName: "status"
            width: 270
            height: Theme.touchSmall
            onClicked: clock.OnClickClock()
            LblClock { id: clock; lblTarget: status }
            GameLabel {
                id: status
                x: Theme.margin
                anchors.verticalCenter: parent.verticalCenter
                wrapMode: Text.NoWrap
                color: Theme.ash
                font.pixelSize: Theme.textSmall
            }
        }
        Button {
            objectName: "menu"
            x: parent.width - width - 8
            y: 2
            width: Theme.touch
            height: Theme.touch
            onClicked: screen.OnClickMenu()
            SoundThrower { castWhenClick: true; thisSound: SoundThrower.OK }
            Picture { id: menuGround; anchors.fill: parent; texture: "frame_button"; border: 10 }
            Picture { anchors.centerIn: parent; width: 28; height: 28; icon: "ui_menu"; color: Theme.bone }
        }

        Button {
            objectName: "currencies"
            x: 4
            y: 46
            width: parent.width - 64
            height: Theme.touchSmall
            onClicked: screen.OnClickCurrency()

            Row {
                x: 8
                height: parent.height
                spacing: 4
                HeaderValue { anchors.verticalCenter: parent.verticalCenter; icon: "cur_soulstone"; type: LblHeaderSoulstone.SOULSTONE }
                HeaderValue { anchors.verticalCenter: parent.verticalCenter; icon: "cur_death_fragment"; type: LblHeaderSoulstone.FLAGOFDEATH }
                HeaderValue { id: shards; anchors.verticalCenter: parent.verticalCenter; icon: "cur_golden_shard"; type: LblHeaderSoulstone.GOLDSHARD }
                Row {
                    id: floor
                    height: parent.height
                    spacing: 6
                    Picture { id: dungeon; width: 30; height: 30; anchors.verticalCenter: parent.verticalCenter }
                    GameLabel {
                        objectName: "place"
                        width: 130
                        anchors.verticalCenter: parent.verticalCenter
                        wrapMode: Text.NoWrap
                        LblHeaderSoulstone { thisLblType: LblHeaderSoulstone.DUNGEON_FLOOR }
                    }
                }
            }
        }
    }

    // Everything else that the player owns, below the header until the next tap
    GameVeil {
        id: list
        objectName: "currencyList"
        visible: false
        height: header.parent ? header.parent.height : 800
        onClicked: visible = false
        CancelOperation { onTargetAction: list.visible = false }

        GamePanel {
            x: 40
            y: header.height + 8
            width: parent.width - 2 * x
            height: rows.height + 36

            Column {
                id: rows
                x: 18
                y: 18
                width: parent.width - 2 * x
                spacing: 4
                HeaderCurrency { id: first }
                HeaderCurrency { id: second }
                HeaderCurrency { id: third }
                HeaderCurrency { id: fourth }
                HeaderCurrency { id: fifth }
                HeaderCurrency { id: sixth }
            }
        }
    }
}
