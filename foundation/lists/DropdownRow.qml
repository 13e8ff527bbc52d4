import QtQuick
import Game

// A choice of the pick-one dialog.
GameRow {
    id: view
    width: parent ? parent.width : 0
    // A text that ends its line is an entry of a log, only to be read; a row with nothing on it parts two groups.
    readonly property bool isEntry: body.text.endsWith("\n")
    readonly property bool isRule: !body.text && !button.visible && !icon.visible && !image.visible
    // Hiding the row hides its text too, which must not lay the row out anew: a list hides all its rows at once.
    readonly property bool hasBody: body.visible || !visible
    readonly property bool isHead: body.text === " "      // only the picture of what the following rows belong to
    tint: isEntry || isRule || isHead || button.alone && button.visible ? "transparent" : Theme.slate
    height: isRule ? Theme.gap : isEntry ? body.height * (1 - 1 / body.lineCount)
          : Math.max(Theme.touch + 6, hasBody ? body.height + 20 : 0, image.visible ? 76 : 0)

    GridExDropdownRow {
        id: row
        btnBase: view
        btnButton: button
        gmoIconSlot: icon
        gmoImageSlot: image
        gmoLblSlot: body
        gmoBtnSlot: button
        imgIcon: iconBinding
        imgBase: imageBinding
        lblBody: bodyBinding
        lblBtnBody: buttonBinding
        btnHelp: help
        filter: filterText
    }
    QuickFilterTarget { id: filterText }

    Rectangle {
        visible: view.isRule || view.isHead
        anchors { right: parent.right; verticalCenter: parent.verticalCenter }
        width: parent.width - (view.isHead ? body.x : 0)
        height: Theme.line
        antialiasing: true  // a small window draws less than a pixel
        color: Theme.leather
    }
    Row {
        id: before
        x: 8
        height: parent.height
        Item {
            id: icon
            width: 46
            height: parent.height
            Picture {
                width: 40
                height: 40
                anchors.verticalCenter: parent.verticalCenter
                AttachVisualImage { id: iconBinding }
            }
        }
        Item {
            id: image
            width: 62
            height: parent.height
            Picture {
                anchors { fill: parent; topMargin: 4; bottomMargin: 5; rightMargin: 6 }
                AttachVisualRawImage { id: imageBinding }
            }
        }
    }
    GameLabel {
        id: body
        anchors {
            left: before.right
            right: after.left
            leftMargin: 6
            rightMargin: 8
            verticalCenter: parent.verticalCenter
        }
        anchors.verticalCenterOffset: view.isEntry ? (height - view.height) / 2 : 0
        maximumLineCount: 4
        elide: Text.ElideRight
        AttachVisualText { id: bodyBinding; useLang: false }
    }
    Row {
        id: after
        anchors { right: parent.right; verticalCenter: parent.verticalCenter }
        anchors.rightMargin: button.alone ? 0 : 6
        spacing: 4
        GameButton {
            id: help
            objectName: "help"
            small: true
            icon: "ui_help"
            onClicked: row.OnClickHelp()
        }
        GameButton {
            id: button
            readonly property bool alone: !view.hasBody              // the row is a button
            objectName: "button"
            small: !alone
            width: alone ? view.width : Math.min(implicitWidth, 130)
            kind: alone ? GameButton.Plain : GameButton.Primary
            text: buttonText.text
            onClicked: row.Tap()
            Label { id: buttonText; opacity: 0; AttachVisualText { id: buttonBinding; useLang: false } }
        }
    }
}
