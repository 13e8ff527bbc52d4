import QtQuick
import Game

// The header of town and dungeon, over the scene's upper edge. Above: status line and menu; below: what the player has.
// Scenes refresh it when the service has answered: `DUVManager { onLoggedIn: header.refresh() }`
Item {
    id: header
    function refresh() { screen.SetVisual() }
    width: parent ? parent.width : 450
    height: Theme.header

    NewHeaderScreen {
        id: screen
        screenMain: main
        gmoShard: shards
        gmoFloor: floor
        gmoCurrencyList: list
        gmoButtonWhisper: whisper
        gmoWhisperNotice: unread
        chat: whispers
        imgBtnDungeon: dungeon
        imgBtnMenu: menuGround
        frees: [first.slot, second.slot, third.slot, fourth.slot, fifth.slot, sixth.slot]
    }

    PChat { id: whispers; gmoAlert: unread }

    Item {
        id: main
        x: (header.width - width) / 2
        width: Math.min(header.width, Theme.column)
        height: header.height

        Rectangle {
            x: -main.x
            width: header.width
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
                opacity: 0.55
                font.pixelSize: Theme.textSmall
            }
        }
        HeaderWarnings {
            anchors { right: whisper.left; rightMargin: 4; top: menu.top }
            inDungeon: floor.visible
            onAsked: key => screen.OnClickWarning(key)
        }
        GameButton {
            id: whisper
            objectName: "whisper"
            visible: false
            anchors { right: menu.left; rightMargin: 4; top: menu.top }
            width: Theme.touch
            height: Theme.touchSmall
            icon: "ui_chat"
            onClicked: screen.OnClickWhisper()
            GameBadge { id: unread; objectName: "unread"; x: -4; text: "!" }
        }
        Button {
            id: menu
            objectName: "menu"
            x: parent.width - width - 8
            y: 2
            width: Theme.touch
            height: Theme.touchSmall
            onClicked: screen.OnClickMenu()
            SoundThrower { castWhenClick: true; thisSound: SoundThrower.OK }
            Picture { anchors.fill: parent; texture: "frame_button"; border: 10; color: Theme.leather }
            Rectangle {                                  // black unless a notice waits
                id: menuGround
                anchors { fill: parent; margins: 5; bottomMargin: 8 }
                radius: Theme.radius
                opacity: Qt.colorEqual(color, "black") ? 0 : 1
            }
            Picture { anchors.centerIn: menuGround; width: 26; height: 26; icon: "ui_menu"; color: Theme.bone }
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
                HeaderValue {
                    anchors.verticalCenter: parent.verticalCenter
                    icon: "cur_soulstone"
                    type: LblHeaderSoulstone.SOULSTONE
                }
                HeaderValue {
                    anchors.verticalCenter: parent.verticalCenter
                    icon: "cur_death_fragment"
                    type: LblHeaderSoulstone.FLAGOFDEATH
                }
                HeaderValue {
                    id: shards
                    anchors.verticalCenter: parent.verticalCenter
                    icon: "cur_golden_shard"
                    type: LblHeaderSoulstone.GOLDSHARD
                }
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
        width: parent.width
        height: header.parent ? header.parent.height : 800
        onClicked: visible = false
        CancelOperation { onTargetAction: list.visible = false }

        GamePanel {
            x: main.x + 40
            y: header.height + Theme.gap
            width: parent.width - 2 * x
            height: rows.height + 2 * rows.y

            Column {
                id: rows
                x: 18
                y: 18
                width: parent.width - 2 * x
                OwnedRow { icon: "cur_soulstone"; text: L.s("WORD_SOULSTONE"); type: LblHeaderSoulstone.SOULSTONE }
                OwnedRow { icon: "cur_death_fragment"; text: L.s("WORD_FOD"); type: LblHeaderSoulstone.FLAGOFDEATH }
                OwnedRow { icon: "cur_golden_shard"; text: L.s("WORD_GOLD_SHARD"); type: LblHeaderSoulstone.GOLDSHARD }
                OwnedRow { icon: "cur_dark_study"; text: L.s("NM-DarkStudy"); type: LblHeaderSoulstone.DARK_STUDY }
                OwnedRow { icon: "cur_dried_leaf"; text: L.s("WORD_DRIEDLEAF"); type: LblHeaderSoulstone.DRIEDLEAF }
                OwnedRow {
                    icon: "item_revival"
                    text: L.s("WORD_CONSUMABLE_REBIRTH")
                    type: LblHeaderSoulstone.REBIRTH
                }
                OwnedRow {
                    icon: "item_chest_ticket"
                    text: L.s("WORD_CONSUMABLE_FREE_CHEST")
                    type: LblHeaderSoulstone.FREECHEST
                }
                OwnedRow {
                    icon: "item_brass_key"
                    text: L.s("WORD_CONSUMABLE_FREE_COST")
                    type: LblHeaderSoulstone.FREEPASS
                }
                GameDivider { width: parent.width }
                HeaderCurrency { id: first }
                HeaderCurrency { id: second }
                HeaderCurrency { id: third }
                HeaderCurrency { id: fourth }
                HeaderCurrency { id: fifth }
                HeaderCurrency { id: sixth }
                PlatformLoginEnabler { goTargets: [connected]; val: true }
                GameButton {
                    id: connected
                    objectName: "connected"
                    anchors.right: parent.right
                    small: true
                    icon: "ui_player"
                    text: L.s("LB-Header-Connected")
                    onClicked: screen.OnClickConnect()
                }
            }
        }
    }
}
