import QtQuick
import Game

// Tells of the level that the adventurer has reached, where the slain enemy fades.
Item {
    id: news
    property string level
    width: 270
    height: 104
    visible: level
    opacity: 0
    onVisibleChanged: opacity = 0

    SequentialAnimation {
        running: news.visible
        PauseAnimation { duration: 2 * Theme.fade }  // the slain is seen to burn first
        ParallelAnimation {
            NumberAnimation { target: news; property: "opacity"; to: 1; duration: Theme.open }
            NumberAnimation {
                target: news; property: "scale"; from: 0.6; to: 1
                duration: 2 * Theme.open; easing { type: Easing.OutBack; overshoot: 2.5 }
            }
        }
    }
    Picture {
        anchors { fill: parent; margins: -70 }
        texture: "frame_glow"
        fill: Picture.Stretch
        color: Qt.alpha(Theme.gold, 0.55)
    }
    GameHeading {
        anchors.horizontalCenter: parent.horizontalCenter
        font.pixelSize: Theme.textTitle + 6
        style: Text.Outline
        styleColor: Theme.night
        text: L.s("WORD_POPUP_LEVELUP")
    }
    GameDivider { y: 50; width: parent.width }
    GameLabel {
        objectName: "newLevel"
        y: 66
        width: parent.width
        horizontalAlignment: Text.AlignHCenter
        font { pixelSize: Theme.textTitle - 6; bold: true }
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: Theme.textBody
        wrapMode: Text.NoWrap
        style: Text.Outline
        styleColor: Theme.night
        text: news.level
    }
}
