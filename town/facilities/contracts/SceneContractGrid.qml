import QtQuick
import Game

// The contract room with the grid that the town doesn't use: --scene contract-grid
Item {
    SampleProfile { }
    SampleContracts { }
    DUVManager { }

    ContractRoomView {
        id: contracts
        grid: page.grid
        tools: GameButton { objectName: "openGrid"; small: true; icon: "ui_open"; onClicked: page.visible = true }
        ContractGridView { id: page; room: contracts.room }
    }
    Item {
        id: top
        anchors.fill: parent
        NewHeaderSlot { target: top; header: Component { TopHeader { } } }
    }
    DropdownDialog { }
    ListDialog { }
}
