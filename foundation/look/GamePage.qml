import QtQuick
import Game

// A whole screen below the header. `closed` tells of the way back, by its button or by the back key.
//
//   GamePage {
//       title: L.s("LB-Title-Menu")
//       tools: GameButton { icon: "ui_help"; small: true }     // beside the heading
//       buttons: [GameButton { … }, GameButton { … }]          // below the content
//       onClosed: lab.OnClickClose()
//       GameList { anchors.fill: parent }                      // the content
//   }
Item {
    id: page
    property alias title: heading.text
    readonly property alias heading: heading
    property alias tools: tools.data
    property alias buttons: buttons.data
    default property alias content: content.data
    property bool veiled: true
    property real contentHeight: -1     // where set, the slab is only as high as that needs, and stands in the middle
    signal closed

    anchors.fill: parent

    data: [
        // First, so that the back key closes what the content opens with the page before the page.
        Item { CancelOperation { onTargetAction: page.closed() } },
        GameVeil { anchors.fill: parent; visible: page.veiled },
        GamePanel {
            readonly property real room: page.height - Theme.header - 2 * Theme.gap
            readonly property real frame: content.y + content.anchors.bottomMargin
            x: (page.width - width) / 2
            y: Theme.header + Theme.gap + (room - height) / 2
            width: Math.min(page.width, Theme.column) - 2 * Theme.gap
            height: page.contentHeight < 0 ? room : Math.min(room, page.contentHeight + frame)

            GameButton {
                id: back
                objectName: "close"
                x: Theme.margin
                y: Theme.margin
                width: Theme.touch
                small: true
                icon: "ui_back"
                onClicked: page.closed()
            }
            GameHeading {
                id: heading
                anchors { left: back.right; right: tools.left; verticalCenter: back.verticalCenter }
                anchors.margins: Theme.gap
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: Theme.textBody
            }
            Row {
                id: tools
                anchors { right: parent.right; top: parent.top; margins: Theme.margin }
                spacing: Theme.gap
            }
            Item {
                id: content
                anchors { fill: parent; margins: Theme.margin; topMargin: back.y + back.height + Theme.gap }
                anchors.bottomMargin: Theme.margin + (buttons.visibleChildren.length ? buttons.height + Theme.gap : 0)
            }
            GameButtonRow {
                id: buttons
                x: Theme.margin
                width: content.width
                anchors { bottom: parent.bottom; margins: Theme.margin }
            }
        }
    ]
}
