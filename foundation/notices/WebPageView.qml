import QtQuick
import Game

// A page over the whole screen, with its toolbar. WebViewManager makes and fills it.
Item {
    id: view
    objectName: "webPage"
    property bool useToolbar
    property bool isToolbarTop
    property color colorToolbar
    property color colorText
    readonly property real column: Math.min(width, Theme.column) - 2 * Theme.margin

    width: parent ? parent.width : 0
    height: parent ? parent.height : 0
    opacity: page.shown
    transform: Translate { y: (1 - page.shown) * view.height }

    WebPage { id: page }

    PointerArea { anchors.fill: parent; cover: true }
    Rectangle { anchors.fill: parent; color: Theme.stone }
    Picture { anchors.fill: parent; texture: "frame_stone"; fill: Picture.Tile }

    Rectangle {
        id: toolbar
        visible: view.useToolbar
        width: parent.width
        height: visible ? Theme.touch + 2 * Theme.gap : 0
        y: view.isToolbarTop ? 0 : parent.height - height
        color: view.colorToolbar

        Item {
            width: view.column
            height: Theme.touch
            anchors.centerIn: parent

            GameButton {
                id: back
                objectName: "pageBack"
                visible: page.followed
                small: true
                icon: "ui_back"
                anchors.verticalCenter: parent.verticalCenter
                onClicked: page.GoBack()
            }
            GameHeading {
                anchors { verticalCenter: parent.verticalCenter; right: tools.left; rightMargin: Theme.gap }
                anchors { left: back.visible ? back.right : parent.left; leftMargin: back.visible ? Theme.gap : 0 }
                text: page.title
                color: view.colorText
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: Theme.textBody
                elide: Text.ElideRight
            }
            Row {
                id: tools
                anchors { right: parent.right; verticalCenter: parent.verticalCenter }
                spacing: Theme.gap

                GameButton {
                    objectName: "pageBrowser"
                    visible: page.ofTheWeb
                    small: true
                    icon: "ui_browser"
                    onClicked: page.OpenInBrowser()
                }
                GameButton {
                    objectName: "pageClose"
                    small: true
                    icon: "ui_close"
                    onClicked: page.closeAsked()
                }
            }
        }
    }

    GameList {
        id: sheet
        width: view.column + 10                      // its bar stands beside the text
        anchors { horizontalCenter: parent.horizontalCenter; horizontalCenterOffset: 5 }
        y: view.isToolbarTop ? toolbar.height : 0
        height: parent.height - toolbar.height

        Text {
            objectName: "pageText"
            width: view.column
            baseUrl: "file:///"      // Qt 6.8 takes it for the way to pictures of this machine
            topPadding: Theme.margin
            bottomPadding: Theme.margin
            wrapMode: Text.Wrap
            textFormat: Text.RichText
            color: Theme.bone
            font { family: Fonts.body; pixelSize: Theme.textBody; weight: Font.Medium }
            text: `<style>h2 { color: ${Theme.gold}; font-family: '${Fonts.heading}'; font-size: ${Theme.textHeading}px }
                   a { color: ${Theme.frost} } p { line-height: 125% }
                   p.item { margin-top: 0; margin-left: ${Theme.margin}px }
                   p.picture { line-height: 100% }</style>${page.body}`
            onTextChanged: sheet.vertical = 1
            onLinkActivated: address => page.Load(address)
        }
    }

    Picture {                                        // the page is on its way
        visible: page.loading
        width: 72
        height: 72
        anchors { horizontalCenter: parent.horizontalCenter; verticalCenter: sheet.verticalCenter }
        icon: "ui_time"
        color: Theme.ember
        SequentialAnimation on rotation {
            running: page.loading
            loops: Animation.Infinite
            PauseAnimation { duration: 1200 }
            NumberAnimation { from: 0; to: 180; duration: 500; easing.type: Easing.InOutBack }
        }
    }
}
