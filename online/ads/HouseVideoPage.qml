pragma ComponentBehavior: Bound
import QtQuick
import Game

// Ten seconds over the well. Whoever leaves before the end gets no gift.
PointerArea {
    id: page
    objectName: "video"
    anchors.fill: parent
    cover: true

    property real past                           // 0..1
    NumberAnimation on past { to: 1; duration: 10000; onFinished: video.End(true) }
    HouseVideo { id: video }
    CancelOperation { onTargetAction: video.End(false) }

    Rectangle { anchors.fill: parent; color: Theme.night }
    Item {
        anchors.fill: parent
        clip: true
        Picture {
            anchors.fill: parent
            texture: "place_well"
            fill: Picture.Crop
            scale: 1 + page.past * 0.35
        }
    }
    Repeater {
        model: 3
        GameHeading {
            required property int index
            readonly property real moment: page.past * 3 - index         // 0..1 while it is its turn
            x: 2 * Theme.margin
            width: page.width - 2 * x
            y: page.height * 0.52 - moment * 24
            opacity: Math.max(0, Math.min(1, 6 * moment, index < 2 ? 6 * (1 - moment) : 1))
            text: L.s("LB-Ads-Video" + (index + 1))
            horizontalAlignment: Text.AlignHCenter
            wrapMode: Text.Wrap
            font.pixelSize: Theme.textTitle
            style: Text.Outline
            styleColor: Theme.night
        }
    }
    Column {
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: 2 * Theme.margin }
        spacing: Theme.margin
        GameLabel {
            width: parent.width
            text: L.s("LB-Ads-Own")
            horizontalAlignment: Text.AlignHCenter
            font.pixelSize: Theme.textSmall
            style: Text.Outline
            styleColor: Theme.night
        }
        GameBar { width: parent.width; part: page.past; color: Theme.ember }
        GameButton {
            objectName: "leaveVideo"
            width: parent.width
            text: L.s("LB-Ads-Leave")
            onClicked: video.End(false)
        }
    }
}
