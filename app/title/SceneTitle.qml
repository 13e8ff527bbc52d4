import QtQuick
import Game

Item {
    id: scene

    DUVManager { onSetCreditAction: checkLogin() }
    LangManager { }
    ControllerTitle {
        id: controller
        thisFsm: steps
        rotater: panels
        lblBeta: beta
        lblBtnStartGame: start
        mskPrologue: prologueWindow
        lblPrologue: prologueText
    }
    StateMachine { id: steps; graph: "title"; steps: controller }
    PanelRotater { id: panels; panels: [title, prologue, credits] }

    Picture {
        anchors.fill: parent
        texture: "title"
        fill: Picture.Crop
    }

    Item {
        id: title
        anchors.fill: parent

        GameHeading {
            anchors.horizontalCenter: parent.horizontalCenter
            y: 60
            text: "Mournwell"
            font.pixelSize: 64
        }
        GameLabel { id: beta; text: "Beta" }
        GameButton {
            objectName: "start"
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 160 }
            width: 260
            kind: GameButton.Primary
            text: startText.text
            onClicked: controller.OnClickGameStart()
            Label { id: startText; opacity: 0; AttachVisualText { id: start } }
        }
        GameButton {
            objectName: "menu"
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 90 }
            width: 260
            text: L.s("LB-Title-Menu")
            onClicked: controller.OnClickOpenMenu()
        }
    }

    Item {
        id: prologue
        visible: false
        anchors.fill: parent
        Rectangle { anchors.fill: parent; color: Theme.night; opacity: 0.85 }
        Item {
            id: prologueWindow
            width: parent.width
            height: parent.height
            clip: true
            GameLabel { id: prologueText; x: 30; width: parent.width - 60; text: L.s("TEXT_PROLOGUE") }
        }
        GameButton { objectName: "closePrologue"; text: L.s("WORD_CLOSE"); onClicked: controller.ClosePrologue() }
    }

    Item {
        id: credits
        visible: false
        anchors.fill: parent
        SpecialThanksController { scroll: page; lblBody: thanks; txtThanks: "thanks" }
        Rectangle { anchors.fill: parent; color: Theme.night; opacity: 0.85 }
        GameList {
            id: page
            anchors.fill: parent
            GameLabel { width: parent.width; horizontalAlignment: Text.AlignHCenter; AttachVisualText { id: thanks; useLang: false } }
        }
        GameButton { objectName: "closeCredits"; text: L.s("WORD_CLOSE"); onClicked: controller.CloseSpecialThanks() }
    }

    SaveDataScreen { id: saveData; anchors.fill: parent; onTitle: true }
    ListDialog { }
    DropdownDialog { }
}
