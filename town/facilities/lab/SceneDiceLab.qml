import QtQuick
import Game

// The dice lab by itself (--scene dice-lab).
Item {
    LangManager { }
    SampleProfile { deathFragments: 1000; soulstones: 300 }
    DUVManager { }

    TownLabManager {
        id: lab
        imgDoc: doctor
        imgIconDoF: coin
        lblCurrency: fragments
        lblDiscountDetail: discount
        goPanel: menu
        ddJobs: jobs
        labDetail: places.detail
        btnReset: takeOff
        lblBtnClose: leave
        lblBtnDo: rollText
    }

    Picture { anchors.fill: parent; texture: "place_lab"; fill: Picture.Crop }
    Picture { id: doctor; anchors.centerIn: parent; width: 320; height: 400 }
    Row {
        x: Theme.margin
        y: Theme.margin
        spacing: 6
        HeaderValue { icon: "cur_soulstone"; type: LblHeaderSoulstone.SOULSTONE }
        Picture { id: coin; y: 3; width: 26; height: 26 }
        GameLabel { id: fragments; objectName: "fragments"; y: 5; font.bold: true }
    }
    GameLabel { id: discount; x: Theme.margin; y: 56; color: Theme.gold; font.bold: true }
    GameButtonRow {
        x: Theme.margin
        width: parent.width - 2 * x
        anchors { bottom: parent.bottom; margins: Theme.margin }
        opacity: menu.visible ? 0 : 1
        GameButton { objectName: "help"; icon: "ui_help"; text: L.s("LB-Lab-Help"); onClicked: lab.OnClickHelp(1) }
        GameButton {
            objectName: "open"
            kind: GameButton.Primary
            text: L.s("LB-Town-Lab")
            onClicked: lab.OpenLabMenu()
        }
    }

    GamePage {
        id: menu
        objectName: "diceLab"
        visible: false
        title: L.s("LB-Town-Lab")
        contentHeight: places.y + places.height
        onClosed: lab.CloseLabMenu()
        tools: GameButton {
            id: takeOff
            objectName: "takeOff"
            small: true
            text: L.s("LB-Lab-TakeOff")
            onClicked: lab.OnClickResetRemodel()
        }
        buttons: [
            GameButton { id: leave; objectName: "leave"; onClicked: lab.CloseLabMenu() },
            GameButton {
                objectName: "roll"
                onClicked: lab.OnClickLabConfirm()
                GameLabel {
                    id: rollText
                    anchors { centerIn: parent; verticalCenterOffset: -2 }
                    horizontalAlignment: Text.AlignHCenter
                    lineHeight: 0.85
                    font.bold: true
                }
            }
        ]
        GameDropdown { id: jobs; objectName: "jobs"; width: parent.width; onChanged: lab.OnChangeDDJob() }
        LabSlots { id: places; y: jobs.height + Theme.gap; width: parent.width }
    }
}
