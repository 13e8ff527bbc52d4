import QtQuick
import Game

Item {
    id: scene

    DUVManager { onSetCreditAction: checkLogin() }
    LangManager { }
    NewsHeadlineManager { }
    NewsDataManager { }
    NewsPrefabRowManager { id: support; urlLang: "URL_CONTACT"; urlTitleLang: "WORD_SUPPORT" }
    ControllerTitle {
        id: controller
        thisFsm: steps
        rotater: panels
        lblBeta: beta
        lblBtnStartGame: start.caption
        news: news.manager
        btnSup: support
        goHiddenReporter: log
        mskPrologue: prologue.window
        lblPrologue: prologue.body
        gmoSpecialThanks: credits
    }
    StateMachine { id: steps; graph: "title"; steps: controller }
    PanelRotater { id: panels }

    Rectangle { visible: picture.clip; anchors.fill: parent; color: Theme.night }
    TitleView { id: picture }
    Rectangle {                                              // the night dawns behind the name
        anchors.fill: parent
        color: Theme.night
        NumberAnimation on opacity { from: 1; to: 0; duration: 1200 }
    }

    Item {
        id: title
        NumberedPanel { rotater: panels; number: ControllerTitle.TitleItself }
        anchors.fill: parent

        TitleLogo {
            id: logo
            NumberAnimation on opacity { from: 0.35; to: 1; duration: 900 }
        }
        GameHeading {
            anchors { horizontalCenter: parent.horizontalCenter; top: logo.bottom; topMargin: -34 }
            text: "燼の地下廟"
            lineEnd: Label.Anywhere                          // a joiner would be spaced like a letter
            color: Theme.bone
            opacity: (logo.opacity - 0.35) / 0.65
            font { pixelSize: Theme.textLarge; letterSpacing: 9 }
            style: Text.Outline
            styleColor: Theme.night
        }
        GameButton {
            id: notice
            objectName: "notice"
            anchors { left: parent.left; top: parent.top; margins: Theme.margin }
            icon: "ui_warning"
            onClicked: emergency.OnClick()
        }
        PTitleEmergency { id: emergency; gmoTarget: notice }

        Column {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: small.top; bottomMargin: Theme.gap }
            width: Math.min(parent.width, 450) - 2 * Theme.margin
            spacing: 12

            NewsRoll { id: news; width: parent.width; height: 42 }
            GameButton {
                id: start
                property alias caption: caption
                objectName: "start"
                anchors.horizontalCenter: parent.horizontalCenter
                width: 270
                height: 60
                kind: GameButton.Primary
                textSize: Theme.textHeading
                text: key.text
                onClicked: controller.OnClickGameStart()
                Label { id: key; opacity: 0; AttachVisualText { id: caption } }
            }
            Row {
                id: others
                readonly property real share: (width - 2 * spacing) / 3
                width: parent.width
                spacing: Theme.gap
                GameButton {
                    objectName: "menu"
                    width: others.share
                    text: L.s("LB-Title-Menu")
                    onClicked: controller.OnClickOpenMenu()
                }
                GameButton {
                    objectName: "saveData"
                    width: others.share
                    text: L.s("LB-Title-SaveData")
                    onClicked: controller.OnClickSaveDataMgr()
                }
                GameButton {
                    objectName: "options"
                    width: others.share
                    text: L.s("LB-Title-Options")
                    onClicked: controller.OnClickConfigure()
                }
            }
        }
        Row {
            id: small
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 4 }
            TitleLink { objectName: "login"; text: L.s("LB-Login-Do"); onClicked: login.open() }
            TitleLink {
                objectName: "offline"
                text: L.s("LB-Title-Offline")
                onClicked: controller.OnClickAboutOffline()
            }
            TitleLink {
                objectName: "rights"
                text: L.s("LB-Title-Rights")
                onClicked: rights.DoOpen()
                PWebViewOpener { id: rights; title: "LB-Title-Rights"; url: "URL_EULA" }
            }
            VersionButton { }
            GameLabel {
                id: beta
                height: Theme.touchSmall
                leftPadding: Theme.gap
                verticalAlignment: Text.AlignVCenter
                color: Theme.ember
                font.pixelSize: Theme.textSmall
                text: "Beta"
                PointerArea { anchors.fill: parent; onClicked: controller.DoEnableTitleDebug() }
            }
        }
    }

    TitlePrologue {
        id: prologue
        NumberedPanel { rotater: panels; number: ControllerTitle.Prologue }
        visible: false
        onClosed: controller.ClosePrologue()
    }
    TitleCredits {
        id: credits
        NumberedPanel { rotater: panels; number: ControllerTitle.Credits }
        visible: false
        onClosed: controller.CloseSpecialThanks()
    }

    TitleLogin { id: login }
    SaveDataScreen { anchors.fill: parent; inTitle: true }
    OptionsDialog { }
    ListDialog { }
    DropdownDialog { }
    DocumentDialog { }
    LogOverlay { id: log; visible: false; open: true }
}
