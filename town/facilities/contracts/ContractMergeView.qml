import QtQuick
import Game

// Two contracts side by side, and what it costs to make one of them.
Item {
    id: view
    required property TownContractRoomScreen room
    readonly property alias manager: merger
    objectName: "merge"
    visible: false
    anchors.fill: parent

    ContractMergeManager { id: merger; room: view.room; basePanel: base.panel; matPanel: material.panel; lblCost: cost }

    GamePage {
        title: L.s("WD-Contract-Merge")
        contentHeight: column.height
        onClosed: merger.OnClickClose()

        Column {
            id: column
            width: parent.width
            spacing: Theme.gap

            GameLabel {
                width: parent.width
                text: L.s("LB-Contract-AboutMerge")
                color: Theme.ash
                font.pixelSize: Theme.textSmall
            }
            OwnedRow { icon: "cur_dark_study"; text: L.s("NM-DarkStudy"); type: LblHeaderSoulstone.DARK_STUDY }
            Row {
                spacing: Theme.gap
                ContractMergeSide {
                    id: base
                    objectName: "base"
                    width: (column.width - Theme.gap) / 2
                    height: 360
                    kind: GameButton.Primary
                    onClicked: merger.OnClickMerge()
                }
                ContractMergeSide {
                    id: material
                    objectName: "material"
                    width: base.width
                    height: base.height
                    onClicked: merger.OnClickChangeMaterial()
                }
            }
            GameLabel {
                id: cost
                objectName: "cost"
                width: parent.width
                height: 24
                color: Theme.gold
                font.bold: true
            }
        }
    }
}
