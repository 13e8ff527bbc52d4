import QtQuick
import Game

// What every player looks for stands on the first page; the others are about the profile and show in town and dungeon.
Item {
    id: page
    signal closed()

    OptionAdmin { }
    CancelOperation { onTargetAction: page.closed() }
    UserOptionManager {
        id: options
        clock: clock
        bgmSlider: music
        seSlider: effects
        sliderBrightness: brightness
        newsSpeedSlider: newsSpeed
        goNotice: notifications
        goVive: vibration
        tglFullscreen: fullscreen
        tglAutoRestore: localSaveOnly
        tglNotice: notifications
        tglVive: vibration
        tglUseBattleBGM: battleMusic
        tglUseBossBGM: bossMusic
        tglUseRanking: ranking
        tglConfirmEscape: confirmEscape
        tglDisplayBattleIcon: popupIcons
        tglDisplayScore: score
        tglBattleShake: shake
        tglPKilledSoundOff: ownDeath
        tglEKilledSoundOff: enemyDeath
        tglCancelShortcut: backKey
        tglBattleSpeed: fastBattle
        tglAlwaysAcceralate: alwaysFast
        ipfUserName: userName
        ipfUserID: userID
        ipfUserPS: password
        ddAvatar: avatar
        imgAvatar: avatarPicture
        ddLang: language
        ddQuality: quality
        gmoAfterLoginOnly: [tabs]
    }

    LblClock { id: clock }

    GameVeil { anchors.fill: parent }
    GamePanel {
        width: Math.min(parent.width - 32, 480)
        height: parent.height - 32
        anchors.centerIn: parent

        GameHeading {
            id: heading
            x: Theme.margin + 6
            y: Theme.margin
            height: Theme.touchSmall
            verticalAlignment: Text.AlignVCenter
            text: L.s("LB-Title-Options")
        }
        GameList {
            id: list
            anchors {
                left: parent.left; right: parent.right; top: heading.bottom
                bottom: tabs.visible ? tabs.top : buttons.top
                leftMargin: Theme.margin + 6; rightMargin: Theme.margin; topMargin: Theme.gap; bottomMargin: Theme.gap
            }

            Item {
                width: parent.width - Theme.gap
                height: childrenRect.height

                Column {
                    visible: tabs.index === 0
                    width: parent.width

                    OptionRow {
                        text: L.s("LB-Opt-Music")
                        GameSlider { id: music; objectName: "music"; anchors.fill: parent }
                    }
                    OptionRow {
                        text: L.s("LB-Opt-Effects")
                        GameSlider { id: effects; objectName: "effects"; anchors.fill: parent }
                    }
                    OptionRow {
                        text: L.s("LB-Opt-Brightness")
                        GameSlider {
                            id: brightness
                            objectName: "brightnessSlider"
                            anchors { fill: parent; rightMargin: reset.width + Theme.gap }
                            from: -1
                            onChanged: options.OnChangeSliderBrightness()
                        }
                        GameButton {
                            id: reset
                            objectName: "resetBrightness"
                            anchors { right: parent.right; verticalCenter: parent.verticalCenter }
                            small: true
                            text: L.s("LB-Opt-ResetBrightness")
                            onClicked: options.OnClickResetBrightness()
                        }
                    }
                    GameDivider { width: parent.width }
                    OptionRow {
                        text: L.s("LB-Opt-Language")
                        GameDropdown {
                            id: language
                            objectName: "language"
                            anchors { left: parent.left; right: parent.right; verticalCenter: parent.verticalCenter }
                        }
                    }
                    OptionRow {
                        text: L.s("LB-Opt-Quality")
                        GameDropdown {
                            objectName: "quality"
                            anchors { left: parent.left; right: parent.right; verticalCenter: parent.verticalCenter }
                            AttachVisualDropdown { id: quality }
                        }
                    }
                    OptionSwitch { id: fullscreen; objectName: "fullscreen"; text: L.s("LB-Opt-Fullscreen") }
                    OptionSwitch { id: localSaveOnly; objectName: "localSaveOnly"; text: L.s("LB-Opt-LocalSaveOnly") }
                    GameDivider { width: parent.width }
                    Column {
                        width: parent.width
                        spacing: Theme.gap
                        GameButton {
                            objectName: "download"
                            width: parent.width
                            text: L.s("LB-Opt-Download")
                            onClicked: options.OnClickBtnDownloadAssets()
                        }
                        GameButton {
                            objectName: "version"
                            width: parent.width
                            text: L.s("LB-Opt-Version")
                            onClicked: options.OnClickVersion()
                        }
                    }
                }
                Column {
                    visible: tabs.index === 1
                    width: parent.width

                    OptionSwitch { id: fastBattle; objectName: "fastBattle"; text: L.s("LB-Opt-FastBattle") }
                    OptionSwitch {
                        id: alwaysFast
                        objectName: "alwaysFast"
                        text: L.s("LB-Opt-AlwaysFast")
                        interactable: fastBattle.isOn
                    }
                    OptionSwitch { id: confirmEscape; objectName: "confirmEscape"; text: L.s("LB-Opt-ConfirmEscape") }
                    GameDivider { width: parent.width }
                    OptionSwitch { id: popupIcons; objectName: "popupIcons"; text: L.s("LB-Opt-PopupIcons") }
                    OptionSwitch { id: shake; objectName: "shake"; text: L.s("LB-Opt-Shake") }
                    OptionSwitch { id: vibration; objectName: "vibration"; text: L.s("LB-Opt-Vibration") }
                    GameDivider { width: parent.width }
                    OptionSwitch { id: battleMusic; objectName: "battleMusic"; text: L.s("LB-Opt-BattleMusic") }
                    OptionSwitch { id: bossMusic; objectName: "bossMusic"; text: L.s("LB-Opt-BossMusic") }
                    OptionSwitch { id: ownDeath; objectName: "ownDeath"; text: L.s("LB-Opt-OwnDeathSound") }
                    OptionSwitch { id: enemyDeath; objectName: "enemyDeath"; text: L.s("LB-Opt-EnemyDeathSound") }
                }
                Column {
                    visible: tabs.index === 2
                    width: parent.width

                    OptionRow {
                        text: L.s("LB-Opt-Name")
                        GameTextField {
                            id: userName
                            objectName: "userName"
                            anchors { left: parent.left; right: parent.right; verticalCenter: parent.verticalCenter }
                        }
                    }
                    OptionRow {
                        text: L.s("LB-Opt-Avatar")
                        height: 92
                        GameRow {
                            objectName: "avatar"
                            anchors { fill: parent; topMargin: 4; bottomMargin: 4 }
                            onClicked: options.OnClickChangeAvatar()
                            ExDropdownTarget { id: avatar; lblBody: avatarName; imgBody: avatarPicture }
                            Picture {
                                x: 8
                                width: 64
                                height: parent.height - 8
                                anchors.verticalCenter: parent.verticalCenter
                                AttachVisualRawImage { id: avatarPicture }
                            }
                            GameLabel {
                                anchors {
                                    left: parent.left
                                    right: parent.right
                                    leftMargin: 80
                                    rightMargin: 8
                                    verticalCenter: parent.verticalCenter
                                }
                                AttachVisualText { id: avatarName; useLang: false }
                            }
                        }
                    }
                    GameDivider { width: parent.width }
                    OptionSwitch { id: notifications; objectName: "notifications"; text: L.s("LB-Opt-Notifications") }
                    OptionSwitch { id: ranking; objectName: "ranking"; text: L.s("LB-Opt-Ranking") }
                    OptionSwitch { id: score; objectName: "score"; text: L.s("LB-Opt-Score") }
                    OptionSwitch { id: backKey; objectName: "backKey"; text: L.s("LB-Opt-BackKey") }
                    OptionRow {
                        text: L.s("LB-Opt-NewsSpeed")
                        GameSlider {
                            id: newsSpeed
                            objectName: "newsSpeed"
                            anchors.fill: parent
                            from: 0.02
                            to: 0.2
                            mirrored: true  // right is fast
                        }
                    }
                    GameDivider { width: parent.width }
                    OptionRow {
                        text: L.s("LB-Login-UserID")
                        GameTextField {
                            id: userID
                            objectName: "userID"
                            anchors { left: parent.left; right: parent.right; verticalCenter: parent.verticalCenter }
                            interactable: false
                            font.family: Fonts.code
                            IPFUserID { }
                        }
                    }
                    OptionRow {
                        text: L.s("LB-Login-Password")
                        GameTextField {
                            id: password
                            objectName: "password"
                            anchors {
                                left: parent.left
                                right: lock.left
                                rightMargin: Theme.gap
                                verticalCenter: parent.verticalCenter
                            }
                            interactable: false
                            font.family: Fonts.code
                            echoMode: lock.open ? TextInput.Normal : TextInput.Password
                        }
                        GameButton {
                            id: lock
                            property bool open: false
                            objectName: "showPassword"
                            anchors { right: parent.right; verticalCenter: parent.verticalCenter }
                            small: true
                            icon: open ? "ui_unlock" : "ui_lock"
                            onClicked: open = !open
                            onVisibleChanged: open = false
                        }
                    }
                }
            }
        }
        GameTabs {
            id: tabs
            anchors {
                left: parent.left
                right: parent.right
                bottom: buttons.top
                leftMargin: Theme.margin
                rightMargin: Theme.margin
                bottomMargin: Theme.margin
            }
            pages: [L.s("LB-Opt-PageGeneral"), L.s("LB-Opt-PageBattle"), L.s("LB-Opt-PagePlayer")]
            onIndexChanged: list.vertical = 1
        }
        Row {
            id: buttons
            anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: Theme.margin }
            spacing: Theme.gap
            GameButton {
                objectName: "closeOptions"
                width: (parent.width - parent.spacing) / 2
                text: L.s("WORD_CLOSE")
                onClicked: page.closed()
            }
            GameButton {
                objectName: "applyOptions"
                width: (parent.width - parent.spacing) / 2
                kind: GameButton.Primary
                text: L.s("LB-Opt-Apply")
                onClicked: { options.SetDataToUser(); page.closed() }
            }
        }
    }
}
