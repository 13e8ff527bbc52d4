import QtQuick
import Game

// One offer of the shop: what it is, how many, what that costs.
GameVeil {
    id: sheet
    required property TownMissionManager shop
    readonly property alias screen: screen
    objectName: "purchase"
    visible: false
    anchors.fill: parent

    ShopPurchaseConfirmScreen {
        id: screen
        shop: sheet.shop
        lblName: name
        imgIcon: icon
        imgAbout: mark
        gmoNum: chooser
        lblCurrentNum: held
        lblPrice: price
        lblDesc: description
        ipfNum: typed
        sliderNum: slid
    }
    CancelOperation { onTargetAction: screen.OnClickClose() }

    GamePanel {
        width: parent.width - 2 * Theme.margin
        height: column.height + 2 * column.y
        anchors.centerIn: parent

        Column {
            id: column
            x: 20
            y: 20
            width: parent.width - 2 * x
            spacing: 12

            GameRow {
                objectName: "goods"
                width: parent.width
                height: Math.max(76, words.height + 16)
                onClicked: screen.OnClickConfirmHeaderText()
                Picture { id: icon; x: 10; width: 56; height: width; anchors.verticalCenter: parent.verticalCenter }
                Column {
                    id: words
                    anchors { left: icon.right; right: mark.left; margins: 10; verticalCenter: parent.verticalCenter }
                    GameLabel { id: name; width: parent.width; font.bold: true }
                    GameLabel { id: held; objectName: "held"; color: Theme.ash; font.pixelSize: Theme.textSmall }
                }
                Picture {
                    id: mark
                    objectName: "about"
                    anchors { right: parent.right; margins: 10; verticalCenter: parent.verticalCenter }
                    width: 22
                    height: width
                    icon: "ui_info"
                    color: Theme.frost
                }
            }
            GameList {
                visible: description.text
                width: parent.width
                height: Math.min(description.height, 220)
                GameLabel { id: description; width: column.width - 10; color: Theme.ash }
            }
            Column {
                id: chooser
                width: parent.width
                GameDivider { width: parent.width; text: L.s("LB-Shop-Count") }
                Row {
                    spacing: 12
                    GameSlider {
                        objectName: "slider"
                        width: chooser.width - count.width - 12
                        wholeNumbers: true
                        onChanged: screen.OnSetNumSlider()
                        AttachVisualSlider { id: slid }
                    }
                    GameTextField {
                        id: count
                        objectName: "count"
                        width: 72
                        maximumLength: 6
                        horizontalAlignment: TextInput.AlignHCenter
                        inputMethodHints: Qt.ImhDigitsOnly
                        onChanged: typedText => {
                            screen.OnSetNumIPF()
                            if (!(Number(typedText) > 0)) count.selectAll()  // the 1 in its place gives way to the next digit
                        }
                        // After the tap has placed the cursor, so that typing replaces the count
                        onActiveFocusChanged: if (activeFocus) Qt.callLater(count.selectAll)  // qmllint disable
                        AttachVisualInputField { id: typed }
                    }
                }
            }
            GameLabel {
                id: price
                objectName: "price"
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
                color: Theme.gold
                font { pixelSize: Theme.textHeading; bold: true }
            }
            GameButtonRow {
                GameButton { objectName: "cancel"; text: L.s("WORD_CANCEL"); onClicked: screen.OnClickClose() }
                GameButton {
                    objectName: "buy"
                    kind: GameButton.Primary
                    text: L.s("WORD_PURCHASE")
                    onClicked: screen.OnClickPurchase()
                }
            }
        }
    }
}
