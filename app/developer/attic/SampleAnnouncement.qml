import QtQuick
import Game

// A page of the content whose buttons lead into the town.
Column {
    objectName: "announcement"
    width: parent ? parent.width : 0
    spacing: Theme.gap

    component Way: GameButton {
        id: way
        signal followed(NewsPrefabRowManager row)
        width: parent.width
        onClicked: {
            link.CloseAllDialogs()
            way.followed(link)
        }
        NewsPrefabRowManager { id: link }
    }

    GameHeading { width: parent.width; horizontalAlignment: Text.AlignHCenter; text: "An announcement" }
    Way { objectName: "toSeason"; text: "To the season"; onFollowed: row => row.OpenSeasonEvent() }
    Way { objectName: "toSeasonShop"; text: "To the season's shop"; onFollowed: row => row.OpenSeasonShop() }
    Way { objectName: "toMissions"; text: "To the missions"; onFollowed: row => row.OpenMission() }
    Way { objectName: "toShop"; text: "To the shop"; onFollowed: row => row.OpenItemShop() }
    Way { objectName: "toLab"; text: "To the lab"; onFollowed: row => row.OpenLab() }
    GameButton {
        objectName: "dismiss"
        width: parent.width
        text: "Remove this button"
        onClicked: passing.DestroyThis()
        NewsPrefabRowManager { id: passing }
    }
}
