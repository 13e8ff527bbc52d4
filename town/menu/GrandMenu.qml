pragma ComponentBehavior: Bound
import QtQuick
import Game

// The town's menu, over the scene; its entries are made when it first opens. The buttons of seasons and news and the
// union's icon come earlier, and wait here.
GameVeil {
    id: menu
    required property ControllerTown town
    readonly property alias buttons: buttons
    readonly property alias unionIcon: union
    onClicked: menu.town.CloseGrandMenu()
    CancelOperation { onTargetAction: menu.town.CloseGrandMenu() }

    GameButtonRow { id: buttons; objectName: "menuExtras"; buttonHeight: Theme.touchSmall }
    Picture { id: union; anchors.fill: parent }
    OnDemand {
        anchors.fill: parent
        GrandMenuEntries { town: menu.town; extras: menu.buttons; unionIcon: menu.unionIcon }
    }
}
