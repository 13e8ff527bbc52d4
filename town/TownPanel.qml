import QtQuick
import Game

// One of the town's panels; its screen is made when it is first opened.
OnDemand {
    property alias number: place.number
    property alias screen: place.screen
    property alias rotater: place.rotater
    visible: false
    anchors.fill: parent
    data: NumberedPanel { id: place }
}
