import QtQuick
import Game

// One corpse. It stands above the header, which stays readable but can't be touched.
Item {
    objectName: "corpse"
    visible: false
    anchors.fill: parent

    TownJailDetailScreen {
        id: detail
        lblName: page.heading
        imgChara: picture
        btnLock: protect
        btnUnlock: unprotect
        gridParams: params
        skills: skillList
        btnCombine: combine
        btnIntoJail: intoJail
        btnPurchase: purchase
        btnSalvage: salvage
        btnCopyJail: copy
    }
    GridParamRowManager {
        id: params
        gridList: paramRows
        scrollForInit: paramView
        rowPrefab: Component { ParamRow { } }
    }
    UsingSkillListManager { id: skillList; gridList: skillRows; rowPrefab: Component { SkillRow { } } }

    PointerArea { width: parent.width; height: Theme.header; cover: true }
    GameVeil { anchors { fill: parent; topMargin: Theme.header } }
    GamePage {
        id: page
        veiled: false
        onClosed: detail.OnClickClose()
        tools: GameButton {
            objectName: "rename"
            small: true
            icon: "ui_edit"
            text: L.s("LB-Jail-Rename")
            onClicked: detail.OnClickLblName()
        }
        buttons: [
            GameButton {
                id: salvage
                objectName: "salvage"
                kind: GameButton.Danger
                text: L.s("WORD_SALVAGE")
                onClicked: detail.OnClickAbandon()
            },
            GameButton {
                id: combine
                objectName: "combine"
                kind: GameButton.Primary
                text: L.s("LB-Jail-Combine")
                onClicked: detail.OnClickCombine()
            },
            GameButton {
                id: intoJail
                objectName: "intoJail"
                kind: GameButton.Primary
                text: L.s("LB-Jail-Into")
                onClicked: detail.OnClickIntoJail()
            },
            GameButton {
                id: purchase
                objectName: "purchase"
                kind: GameButton.Primary
                onClicked: detail.OnClickPurchase()
            }
        ]

        PointerArea { parent: page.heading; anchors.fill: parent; onClicked: detail.OnClickLblName() }
        Picture { id: picture; width: 170; height: 212 }
        Picture { visible: unprotect.visible; width: Theme.iconSmall; height: width; icon: "ui_star" }
        GameList {
            id: paramView
            anchors { left: picture.right; right: parent.right; leftMargin: Theme.gap }
            height: picture.height + 12
            Column { id: paramRows; width: paramView.width - Theme.gap }
        }
        GameDivider { id: divider; y: paramView.height; width: parent.width; text: L.s("LB-Run-Skills") }
        GameList {
            id: skillView
            anchors { top: divider.bottom; bottom: copy.visible ? keeping.top : parent.bottom; bottomMargin: Theme.gap }
            width: parent.width
            Column { id: skillRows; width: skillView.width - Theme.gap; spacing: 4 }
        }
        GameButtonRow {
            id: keeping
            anchors.bottom: parent.bottom
            buttonHeight: Theme.touchSmall
            GameButton {
                id: protect
                objectName: "protect"
                icon: "ui_lock"
                text: L.s("LB-Jail-Protect")
                onClicked: detail.OnClickLockUnlock()
            }
            GameButton {
                id: unprotect
                objectName: "unprotect"
                icon: "ui_unlock"
                text: L.s("LB-Jail-Unprotect")
                onClicked: detail.OnClickLockUnlock()
            }
            GameButton {
                id: copy
                objectName: "copy"
                text: L.s("ShortName-CopyJail")
                onClicked: detail.OnClickCopy()
            }
        }
    }
}
