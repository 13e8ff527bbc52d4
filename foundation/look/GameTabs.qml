pragma ComponentBehavior: Bound
import QtQuick
import Game

// The pages of a screen; `index` is the one that shows.
Row {
    id: tabs
    property var pages: []                       // their names
    property int index: 0
    spacing: Theme.gap / 2

    Repeater {
        model: tabs.pages
        PointerArea {
            id: tab
            required property int index
            required property string modelData
            readonly property bool chosen: index === tabs.index
            objectName: "tab" + index
            width: (tabs.width + tabs.spacing) / tabs.pages.length - tabs.spacing
            height: Theme.touch
            onClicked: tabs.index = index
            SoundThrower { castWhenClick: true; thisSound: SoundThrower.OK }

            Picture {
                anchors.fill: parent
                texture: "frame_card"
                border: 8
                color: tab.chosen || tab.pressed ? Theme.leather : Theme.slate
            }
            Rectangle {
                visible: tab.chosen
                anchors { left: parent.left; right: parent.right; bottom: parent.bottom; leftMargin: 8; rightMargin: 8 }
                height: 3
                color: Theme.ember
            }
            GameLabel {
                width: parent.width - 8
                anchors.centerIn: parent
                horizontalAlignment: Text.AlignHCenter
                text: tab.modelData
                color: tab.chosen ? Theme.bone : Theme.ash
                wrapMode: Text.NoWrap
                elide: Text.ElideRight
                font.bold: true
            }
        }
    }
}
