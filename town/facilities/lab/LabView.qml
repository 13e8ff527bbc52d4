pragma ComponentBehavior: Bound
import QtQuick
import Game

// The lab: a job with its parts, or the development of new ones.
Item {
    objectName: "labPanel"
    anchors.fill: parent

    // What it does, above what that costs.
    component PricedButton: GameButton {
        id: button
        property string action
        property string currency
        property real price
        Column {
            anchors { centerIn: parent; verticalCenterOffset: button.isDown ? 1 : -3 }
            GameLabel {
                anchors.horizontalCenter: parent.horizontalCenter
                text: button.action
                color: button.ink
                font.bold: true
            }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                visible: button.price >= 0
                spacing: 4
                Picture { width: 18; height: 18; icon: button.currency }
                GameLabel { text: button.price; color: button.ink; font { pixelSize: Theme.textSmall; bold: true } }
            }
        }
    }
    component Amount: Row {
        property alias icon: picture.icon
        readonly property alias label: label
        spacing: 6
        Picture { id: picture; width: 26; height: 26 }
        GameLabel { id: label; anchors.verticalCenter: parent.verticalCenter; font.bold: true }
    }

    CancelOperation { id: keeps; enabled: false; onTargetAction: lab.KeepNewPart() }

    Picture { anchors.fill: parent; texture: "place_lab"; fill: Picture.Crop }
    GamePage {
        veiled: false
        title: L.s(development.visible ? "LB-Lab-Develop" : "LB-Town-Lab")
        onClosed: lab.OnClickClose()
        tools: [
            GameButton {
                id: free
                objectName: "free"
                small: true
                icon: "ui_gift"
                text: L.s("LB-Lab-FreeNow")
                onClicked: lab.OnClickFreeHelp()
            },
            GameButton {
                objectName: "labShop"
                small: true
                icon: "ui_shop"
                text: L.s("LB-Lab-Shop")
                onClicked: lab.OnClickDevNewParts()
            }
        ]
        buttons: [
            GameButton {
                objectName: "storage"
                icon: "ui_chest"
                text: L.s("LB-Lab-Storage")
                onClicked: lab.OnClickOpenPossParts()
            },
            GameButton {
                objectName: "develop"
                visible: job.visible
                icon: "ui_random"
                text: L.s("LB-Lab-Develop")
                onClicked: lab.OnClickOpenDevelopPanel()
            },
            GameButton {
                id: massSell
                objectName: "massSell"
                kind: GameButton.Danger
                text: L.s("LB-Lab-MassSell")
                onClicked: lab.OnClickMassSell()
            }
        ]

        Row {
            id: status
            height: Theme.iconSmall
            spacing: 2 * Theme.gap
            Amount { id: fragments; objectName: "fragments"; icon: "cur_death_fragment" }
            Amount { id: stored; objectName: "stored"; icon: "cap_lab_storage" }
        }
        GameLabel {
            id: discount
            objectName: "discount"
            anchors { left: status.right; right: parent.right; leftMargin: Theme.gap }
            height: 26
            horizontalAlignment: Text.AlignRight
            verticalAlignment: Text.AlignVCenter
            color: Theme.gold
            font { pixelSize: Theme.textSmall; bold: true }
        }

        GameList {
            id: job
            anchors { fill: parent; topMargin: status.height }
            Column {
                width: job.width
                spacing: Theme.gap

                Item {
                    width: parent.width
                    height: 110
                    Picture { anchors.fill: parent; texture: "frame_card"; border: 8; color: Theme.slate }
                    Picture { id: portrait; x: 4; y: 4; width: 80; height: 100 }
                    GameLabel {
                        id: jobName
                        objectName: "jobName"
                        x: 90
                        width: change.x - x - Theme.gap
                        anchors.verticalCenter: change.verticalCenter
                        font { pixelSize: Theme.textHeading; bold: true }
                        wrapMode: Text.NoWrap
                        fontSizeMode: Text.HorizontalFit
                    }
                    GameLabel {
                        anchors { left: jobName.left; right: change.right; top: change.bottom; topMargin: 4 }
                        text: L.s(lab.fitted > 0 ? "LB-Lab-AboutJob" : "LB-Lab-AboutBareJob")
                        color: Theme.ash
                        font.pixelSize: Theme.textSmall
                    }
                    GameButton {
                        id: change
                        objectName: "changeJob"
                        anchors { right: parent.right; top: parent.top; margins: Theme.gap }
                        small: true
                        text: L.s("LB-Lab-ChangeJob")
                        onClicked: lab.OnClickOpenRemodelSelectJob()
                    }
                }
                LabSlots { id: places; width: parent.width }
                GameButtonRow {
                    buttonHeight: Theme.touchLarge
                    PricedButton {
                        objectName: "takeOff"
                        action: L.s("LB-Lab-TakeOff")
                        currency: "cur_soulstone"
                        price: lab.fitted > 0 ? lab.takeOffPrice : -1
                        onClicked: lab.OnClickJobPartsDettach()
                    }
                    PricedButton {
                        objectName: "fit"
                        kind: GameButton.Primary
                        action: L.s("LB-Lab-Fit")
                        currency: "cur_death_fragment"
                        price: lab.fitted < 5 ? lab.fitPrice : -1
                        onClicked: lab.OnClickOpenSelectParts()
                    }
                }
                GameButtonRow {
                    buttonHeight: Theme.touchSmall
                    GameButton {
                        objectName: "saveSet"
                        small: true
                        text: L.s("LB-Lab-SaveSet")
                        onClicked: lab.OnClickSaveLabSet()
                    }
                    GameButton {
                        objectName: "useSet"
                        small: true
                        text: L.s("LB-Lab-UseSet")
                        onClicked: lab.OnClickLoadLabSet()
                    }
                }
            }
        }

        Item {
            id: development
            visible: false
            anchors { fill: parent; topMargin: status.height }

            GMOQuickFilter { id: quick; parentGMO: column; ipfFilter: filter; scrollForInit: list }
            GridPanelBase {
                id: rows
                gridList: column
                scrollForInit: list
                rowPrefab: LabPartsRow {
                    onDescribe: row => lab.OnClickPossListSell(row)
                    onFit: row => lab.OnClickSelectPartsForAttach(row)
                }
            }

            GameTextField {
                id: filter
                objectName: "filter"
                width: sort.x - Theme.gap
                leftPadding: 38
                placeholder: L.s("LB-Lab-Filter")
                onChanged: quick.UpdateFilter()
                Picture { x: 11; y: 12; width: 20; height: 20; icon: "ui_search"; color: Theme.ash }
            }
            GameButton {
                id: sort
                objectName: "sort"
                anchors.right: parent.right
                small: true
                icon: "ui_sort"
                text: L.s("WD-Sort")
                onClicked: lab.OnClickPossListSort()
            }
            GameList {
                id: list
                anchors { fill: parent; topMargin: filter.height + Theme.gap; bottomMargin: about.height + Theme.gap }
                Column { id: column; objectName: "developed"; width: list.width; spacing: 4 }
            }
            GameLabel {
                id: about
                anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
                horizontalAlignment: Text.AlignHCenter
                text: L.s("LB-Lab-AboutDevelop")
                color: Theme.ash
                font.pixelSize: Theme.textSmall
            }
        }
    }

    // After the page, so that the back key closes the first visit's question before it closes the lab.
    TownNewLabManager {
        id: lab
        goPoss: development
        listPoss: rows
        btnSortPoss: sort
        btnMassSell: massSell
        quickFilter: quick
        goRemodel: job
        lblJob: jobName
        imgJob: portrait
        labDetail: places.detail
        goFreeLab: free
        lblCurrency: fragments.label
        lblPartsNum: stored.label
        lblDiscountDetail: discount
        backKeeps: keeps
    }
}
