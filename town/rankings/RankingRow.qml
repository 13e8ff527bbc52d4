import QtQuick
import Game

// A place in a ranking.
GameRow {
    id: row
    objectName: "rank" + rank.text
    width: parent ? parent.width : 0
    implicitHeight: 76

    GridSelectCharaRow { imgChara: chara; imgFrame: frame; imgIcon: union; lblName: name; lblNew: free; lblRank: rank }

    Picture {
        id: frame
        anchors.fill: parent
        texture: "frame_card"
        border: 8
        opacity: Qt.colorEqual(frame.color, "white") ? 0 : 0.25
    }
    GameLabel {
        id: rank
        x: 4
        width: 40
        anchors.verticalCenter: parent.verticalCenter
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.NoWrap
        color: Number(rank.text) <= 3 ? Theme.gold : Theme.ash
        font { pixelSize: Theme.textHeading; bold: true }
    }
    Picture { id: chara; x: 44; width: 60; height: 68; anchors.verticalCenter: parent.verticalCenter }
    GameLabel {
        id: name
        anchors { fill: parent; leftMargin: chara.x + chara.width + Theme.gap; rightMargin: Theme.gap }
        verticalAlignment: Text.AlignVCenter
        wrapMode: Text.NoWrap
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: Theme.textSmall
        lineHeight: 0.95
        clip: name.contentWidth > name.width
    }
    GameLabel { id: free; anchors.centerIn: parent; text: L.s("LB-Ranking-Empty"); color: Theme.ash }
    Picture {
        id: union
        width: Theme.iconSmall - 8
        height: width
        anchors { right: chara.right; bottom: chara.bottom }
    }
}
