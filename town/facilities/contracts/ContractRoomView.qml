import QtQuick
import Game

// The contract room. What a scene puts inside lies between the room and the merge panel.
Item {
    id: view
    property alias grid: room.list
    readonly property alias room: room
    property alias tools: page.tools
    default property alias content: between.data
    objectName: "contractsPanel"
    anchors.fill: parent

    data: [
        TownContractRoomScreen { id: room; lblList: owned.caption; lblDiscountDetail: discount; merger: merge.manager },
        Picture { anchors.fill: parent; texture: "place_contracts"; fill: Picture.Crop },
        GamePage {
            id: page
            title: L.s("LB-Town-Contracts")
            veiled: false
            contentHeight: doors.height
            onClosed: room.OnClickClose()

            Column {
                id: doors
                width: parent.width
                spacing: Theme.gap

                Picture { width: parent.width; height: 150; texture: "page_contracts"; fill: Picture.Crop }
                OwnedRow { icon: "cur_dark_study"; text: L.s("NM-DarkStudy"); type: LblHeaderSoulstone.DARK_STUDY }
                GameLabel {
                    id: discount
                    objectName: "discount"
                    width: parent.width
                    horizontalAlignment: Text.AlignHCenter
                    color: Theme.moss
                }
                FacilityDoor {
                    id: owned
                    objectName: "owned"
                    icon: "item_contracts"
                    about: L.s("LB-Contract-AboutList")
                    onClicked: room.OnClickOpenList()
                }
                FacilityDoor {
                    objectName: "salvage"
                    icon: "item_contract_salvage"
                    text: L.s("WORD_SALVAGE")
                    about: L.s("LB-Contract-AboutSalvage")
                    onClicked: room.OnClickSalvageList()
                }
                FacilityDoor {
                    objectName: "order"
                    icon: "item_contract_order"
                    text: L.s("LB-Contract-Order")
                    about: L.s("LB-Contract-AboutOrder")
                    onClicked: room.OnClickSortList()
                }
            }
        },
        Item { id: between; anchors.fill: parent },
        ContractMergeView { id: merge; room: view.room }
    ]
}
