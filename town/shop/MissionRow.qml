import QtQuick
import Game

// An offer: what it gives, what that is, what it costs. A mission shows its kind in place of the goods.
GameRow {
    height: 96

    GridMissionRow {
        id: row
        imgIcon: typeIcon
        lblBody: body
        lblMemo: memo
        lblReward: price
        lblProgress: progress
        lblType: type
        lblRewardingArrow: [arrow]
        goRewards: rewards
        goBtnHelp: help
        imgIconReward: goods
        imgIconPrice: coin
    }

    Item {
        id: rewards
        anchors.fill: parent
        Picture { id: goods; x: 10; width: Theme.icon; height: width; anchors.verticalCenter: parent.verticalCenter }
        Picture { id: coin; x: price.x - width - 4; y: price.y + price.height - height; width: 20; height: width }
        Picture {
            id: arrow
            anchors { right: coin.left; verticalCenter: coin.verticalCenter }
            width: 14
            height: width
            icon: "ui_left"
            color: Theme.dust
        }
    }
    Column {
        visible: !rewards.visible
        x: 10
        anchors.verticalCenter: parent.verticalCenter
        Picture { id: typeIcon; width: Theme.icon; height: width }
        GameLabel { id: type; color: Theme.ash; font.pixelSize: Theme.textTiny }
    }
    GameLabel {
        id: body
        objectName: "name"
        x: 68
        y: 7
        width: (help.visible ? help.x : parent.width) - x - Theme.gap
        wrapMode: Text.NoWrap
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: Theme.textTiny
        elide: Text.ElideRight
        font.bold: true
    }
    GameLabel {
        id: memo
        x: body.x
        y: 29
        width: price.lineCount > 1 ? price.x - x - Theme.gap : body.width
        height: price.lineCount > 1 ? 60 : 36
        verticalAlignment: Text.AlignVCenter
        color: Theme.ash
        font.pixelSize: Theme.textSmall
        lineHeight: 0.9
        fontSizeMode: Text.Fit
        minimumPixelSize: Theme.textTiny
        elide: Text.ElideRight
    }
    GameLabel { id: progress; objectName: "progress"; x: body.x; anchors.bottom: price.bottom }
    GameLabel {
        id: price
        objectName: "price"
        anchors { right: body.right; rightMargin: 4; bottom: parent.bottom; bottomMargin: 8 }
        wrapMode: Text.NoWrap
        font.bold: true
    }
    GameButton {
        id: help
        objectName: "link"
        anchors { right: parent.right; rightMargin: 6; verticalCenter: parent.verticalCenter }
        small: true
        icon: "ui_help"
        onClicked: row.OnClickHelpBtn()
    }
}
