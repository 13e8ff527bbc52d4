import QtQuick
import Game

// The town at the edge of the well.
Item {
    LangManager { }
    DUVManager { onSetCreditAction: checkLogin(); onLoggedIn: if (header) header.refresh() }
    ServerTimeMonitor { }
    NewsHeadlineManager { }

    TownView { anchors.fill: parent }

    Item {
        objectName: "town"
        anchors.fill: parent

        ControllerTown {
            id: controller
            thisFsm: steps
            rotater: panels
            goGrandMenu: menu
            tfGrandMenu: menu.buttons
            newsRoll: news.manager
            receiveDlg: receive.manager
        }
        StateMachine { id: steps; graph: "town"; steps: controller }
        PanelRotater { id: panels; panels: [home] }

        Item {
            id: home
            visible: false
            anchors.fill: parent
            NewsRoll { id: news; x: Theme.margin; y: 100; width: parent.width - 2 * x }
        }
        TopHeader { id: header }
        GrandMenu { id: menu; town: controller; visible: false; anchors.fill: parent }
    }

    SaveDataScreen { anchors.fill: parent }
    DropdownDialog { }
    ListDialog { }
    DocumentDialog { }
    ReceiveDialog { id: receive; visible: false; anchors.fill: parent }
}
