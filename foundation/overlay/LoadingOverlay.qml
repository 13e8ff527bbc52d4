import QtQuick
import Game

Item {
    anchors.fill: parent
    LoadingManager { goPanel: cover; sliderPercent: bar; lblPercent: percent; lblDesc: desc }

    ScreenCover { id: cover; objectName: "loading"; anchors.fill: parent; visible: false }
    SoftFace {
        of: cover
        anchors.fill: parent
        Untouchable { }
        onVisibleChanged: if (visible) Motion.appear(this)
        Rectangle { anchors.fill: parent; color: Theme.night; opacity: 0.9 }

        Column {
            width: 300
            anchors.centerIn: parent
            spacing: 14

            Picture {
                width: 72
                height: 72
                anchors.horizontalCenter: parent.horizontalCenter
                icon: "ui_time"
                color: Theme.ember
                SequentialAnimation on rotation {        // the sand runs, the glass is turned
                    running: cover.visible
                    loops: Animation.Infinite
                    PauseAnimation { duration: 1200 }
                    NumberAnimation { from: 0; to: 180; duration: 500; easing.type: Easing.InOutBack }
                }
            }
            GameLabel { id: desc; width: parent.width; horizontalAlignment: Text.AlignHCenter }
            Slider {
                id: bar
                width: parent.width
                height: 16
                GameBar { anchors.fill: parent; part: bar.part; color: Theme.ember }
            }
            GameLabel {
                id: percent
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
                color: Theme.ash
                font.pixelSize: Theme.textSmall
            }
        }
    }
}
