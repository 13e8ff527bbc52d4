import QtQuick
import Game

// The list dialog. A scene that opens lists has one.
Item {
    id: dialog
    anchors.fill: parent

    ExDD2 {
        id: lists
        gmoBase: base
        listView: list
        gmoQuickFilter: filter
        gmoBtnPage_m1: previous
        gmoBtnPage_p1: next
        gmoBtnBalk: balk
        gmoBtnSort: sort
        lblFooter: footerBinding
        lblPage: pageBinding
        lblBalk: balkBinding
        lblSort: sortBinding
    }

    Item {
        id: base
        objectName: "list"
        visible: false
        anchors.fill: parent
        CancelOperation { onTargetAction: lists.OnClickClose() }

        GameVeil { anchors.fill: parent }
        GamePanel {
            width: Math.min(parent.width - 32, 480)
            // Without a filter the rows stay as many as they are: a titled list is then only as high as they need.
            readonly property real needed: list.y + Math.max(list.contentHeight, Theme.row) + bottom.height
                                           + Theme.margin
            height: Math.min(parent.height - 32, lists.title && !filter.visible ? needed : Infinity)
            anchors.centerIn: parent

            GameHeading {
                id: heading
                readonly property bool shares: sort.visible && !filter.visible      // its line with the order
                x: Theme.margin + 6
                y: Theme.margin
                width: (shares ? sort.x : parent.width - Theme.margin) - x - 6
                height: shares ? Theme.touch : text ? 38 : 0
                horizontalAlignment: shares ? Text.AlignLeft : Text.AlignHCenter
                verticalAlignment: shares ? Text.AlignVCenter : Text.AlignTop
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: Theme.textBody
                text: lists.title
            }
            GameTextField {
                id: filter
                objectName: "filter"
                x: Theme.margin
                y: heading.y + heading.height
                width: (sort.visible ? sort.x - Theme.gap : parent.width - Theme.margin) - x
                height: Theme.touch
                leftPadding: 38
                placeholder: L.s("LB-Shop-Search")
                onChanged: lists.OnChangeFilterText()
                Picture {
                    x: 11
                    width: 20
                    height: 20
                    anchors.verticalCenter: parent.verticalCenter
                    icon: "ui_search"
                    color: Theme.ash
                }
            }
            GameButton {
                id: sort
                objectName: "sort"
                x: parent.width - Theme.margin - width
                y: filter.visible ? filter.y : heading.y
                width: 176
                height: Theme.touch
                small: true
                icon: "ui_sort"
                text: order.text.replace(/<[^>]*>/g, "").replace("\n", ": ")
                onClicked: lists.OnClickSort()
                Label { id: order; opacity: 0; AttachVisualText { id: sortBinding; useLang: false } }
            }
            GameLongList {
                id: list
                anchors {
                    left: parent.left
                    right: parent.right
                    top: filter.visible ? filter.bottom : heading.bottom
                    topMargin: filter.visible || sort.visible ? Theme.gap : 0
                    bottom: bottom.top
                    leftMargin: Theme.margin
                    rightMargin: 6
                }
                contentWidth: width - 8                  // the bar stands beside the rows
                rowHeight: 72
                spacing: 4
            }
            Item {
                anchors.fill: list
                EmptyListNote { visible: lists.isEmpty }
            }
            Column {
                id: bottom
                anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: Theme.margin }
                topPadding: Theme.gap
                spacing: Theme.gap

                Item {
                    width: parent.width
                    height: footer.text ? footer.implicitHeight : 0
                    GameLabel {
                        id: footer
                        width: parent.width
                        horizontalAlignment: Text.AlignHCenter
                        font.pixelSize: Theme.textSmall
                        color: Theme.ash
                        maximumLineCount: 3
                        elide: Text.ElideRight
                        AttachVisualText { id: footerBinding; useLang: false }
                    }
                }
                Item {
                    id: pages
                    width: parent.width
                    height: previous.visible || next.visible ? Theme.touch : 0
                    GameButton {
                        id: previous
                        objectName: "previous"
                        width: 88
                        icon: "ui_previous"
                        onClicked: lists.DoOnClickPagePrev()
                    }
                    GameLabel {
                        anchors.centerIn: parent
                        opacity: pages.height > 0 ? 1 : 0
                        font { pixelSize: Theme.textHeading; bold: true }
                        AttachVisualText { id: pageBinding; useLang: false }
                    }
                    GameButton {
                        id: next
                        objectName: "next"
                        x: parent.width - width
                        width: 88
                        icon: "ui_next"
                        onClicked: lists.DoOnClickPageNext()
                    }
                }
                Row {
                    width: parent.width
                    spacing: Theme.gap
                    GameButton {
                        objectName: "close"
                        width: balk.visible ? (parent.width - parent.spacing) / 2 : parent.width
                        text: L.s("WORD_CLOSE")
                        onClicked: lists.OnClickClose()
                    }
                    GameButton {
                        id: balk
                        objectName: "balk"
                        width: (parent.width - parent.spacing) / 2
                        kind: text.includes("<color") ? GameButton.Plain : GameButton.Primary  // colours need the dark
                        text: balkText.text
                        onClicked: lists.DoOnClickBalk()
                        Label {
                            id: balkText
                            visible: true
                            opacity: 0
                            AttachVisualText { id: balkBinding; useLang: false }
                        }
                    }
                }
            }
        }
    }
}
