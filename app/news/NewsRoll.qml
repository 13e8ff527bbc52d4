import QtQuick
import Game

// One headline after another, typed on a strip; the button at its end opens them all.
Item {
    readonly property alias manager: roll
    implicitWidth: 450
    implicitHeight: Theme.touch

    NewsRollManager { id: roll; lblBody: headline }

    Rectangle {
        anchors.fill: parent
        color: Theme.night
        opacity: 0.72
        radius: Theme.radius
    }
    PointerArea {
        objectName: "headline"
        anchors { left: parent.left; right: all.left; top: parent.top; bottom: parent.bottom }
        onClicked: roll.OnClickNews()
        GameLabel {
            id: headline
            anchors { fill: parent; leftMargin: 12; rightMargin: 6 }
            verticalAlignment: Text.AlignVCenter
            maximumLineCount: 2
            elide: Text.ElideRight
            font.pixelSize: Theme.textSmall + 1
            lineHeight: 0.95
        }
    }
    Button {
        id: all
        objectName: "newsList"
        width: Theme.touch
        height: parent.height
        anchors.right: parent.right
        onClicked: roll.OnClickOpenList()
        SoundThrower { castWhenClick: true; thisSound: SoundThrower.OK }
        Picture {
            anchors.centerIn: parent
            width: 26
            height: 26
            icon: "ui_news"
            color: all.pressed ? Theme.ember : Theme.ash
        }
    }
}
