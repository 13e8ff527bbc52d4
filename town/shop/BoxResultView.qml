import QtQuick
import Game

// What came out of a box.
GamePage {
    id: page
    required property ControllerTown town
    objectName: "boxResult"
    title: L.s("LB-Box-Opened")
    contentHeight: column.height + Theme.gap
    onClosed: page.town.OnClickOpenMenu()
    buttons: [
        GameButton {
            objectName: "again"
            text: L.s("LB-Box-Another")
            onClicked: page.town.OnClickBackToPurchaseInGameItem()
        },
        GameButton { objectName: "done"; kind: GameButton.Primary; text: L.s("WORD_OK"); onClicked: page.closed() }
    ]

    component Line: GameLabel { width: parent.width; horizontalAlignment: Text.AlignHCenter }

    BoxResultScreen {
        lblTitleBuyAmulet: gained
        imgAmulet: picture
        lblNameBuyAmulet: name
        lblCooldownBuyAmulet: cooldown
        lblBodyBuyAmulet: body
    }
    Column {
        id: column
        width: parent.width
        spacing: 12

        Line { id: gained; objectName: "gained"; color: Theme.moss }
        Picture { id: picture; width: 112; height: width; anchors.horizontalCenter: parent.horizontalCenter }
        Line { id: name; color: Theme.gold; font { pixelSize: Theme.textHeading; bold: true } }
        Line { id: cooldown; color: Theme.ash; font.pixelSize: Theme.textSmall }
        GameDivider { width: parent.width }
        Line { id: body }
    }
}
