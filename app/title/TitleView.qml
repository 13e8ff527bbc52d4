import QtQuick
import Game

// The rim of the well on a night with a moon: light that breathes, sparks, mist and a few bats.
Item {
    id: view
    width: 450
    height: 800
    anchors.centerIn: parent
    scale: Math.max(parent.width / width, parent.height / height)

    readonly property point mouth: Qt.point(225, 425)      // of the well
    function chance(number) { return number * 0.618034 % 1 }

    // The night stands far away: it moves less than what is near.
    Picture {
        id: night
        width: parent.width + 16
        height: parent.height
        x: -8
        texture: "title_night"
        fill: Picture.Crop
        SequentialAnimation on x {
            loops: Animation.Infinite
            NumberAnimation { from: -8; to: 0; duration: 14000; easing.type: Easing.InOutSine }
            NumberAnimation { from: 0; to: -8; duration: 14000; easing.type: Easing.InOutSine }
        }
    }
    Repeater {
        model: 3
        Picture {
            id: bat
            required property int index
            width: 15 + 5 * view.chance(index + 1)
            height: width
            x: -40
            icon: "title_bat"
            transform: Scale {
                origin.y: bat.height / 2
                SequentialAnimation on yScale {
                    loops: Animation.Infinite
                    NumberAnimation { from: 1; to: 0.35; duration: 110 }
                    NumberAnimation { from: 0.35; to: 1; duration: 90 }
                }
            }
            SequentialAnimation {
                running: true
                loops: Animation.Infinite
                PauseAnimation { duration: 1500 + 900 * bat.index }
                ParallelAnimation {
                    NumberAnimation { target: bat; property: "x"; from: 480; to: -40; duration: 9000 + 1500 * view.chance(bat.index + 2) }
                    SequentialAnimation {
                        NumberAnimation { target: bat; property: "y"; from: 330 - 20 * bat.index; to: 215 + 18 * bat.index; duration: 4500; easing.type: Easing.InOutSine }
                        NumberAnimation { target: bat; property: "y"; to: 260 - 12 * bat.index; duration: 4500; easing.type: Easing.InOutSine }
                    }
                }
                PauseAnimation { duration: 7000 }
            }
        }
    }
    Mist { y: 385; height: 100; color: "#c8a8d8"; opacity: 0.30; duration: 60000 }

    Picture {
        anchors.fill: parent
        texture: "title_rim"
        fill: Picture.Crop
    }
    Picture {
        id: light
        width: 330
        height: 330
        x: view.mouth.x - width / 2
        y: view.mouth.y - height / 2 - 6
        texture: "frame_glow"
        color: Theme.ember
        SequentialAnimation on opacity {
            loops: Animation.Infinite
            NumberAnimation { from: 0.20; to: 0.42; duration: 1900; easing.type: Easing.InOutSine }
            NumberAnimation { from: 0.42; to: 0.28; duration: 900; easing.type: Easing.InOutSine }
            NumberAnimation { from: 0.28; to: 0.38; duration: 700; easing.type: Easing.InOutSine }
            NumberAnimation { from: 0.38; to: 0.20; duration: 2100; easing.type: Easing.InOutSine }
        }
    }
    Repeater {
        model: 18
        Picture {
            id: spark
            required property int index
            readonly property real far: view.chance(index + 1)
            readonly property int life: 4200 + 3600 * view.chance(3 * index + 2)
            width: 5 + 9 * far * far
            height: width
            opacity: 0
            texture: "frame_glow"
            color: index % 5 ? Theme.gold : Theme.wisp
            SequentialAnimation {
                running: true
                PauseAnimation { duration: spark.life * view.chance(7 * spark.index + 5) }
                ParallelAnimation {
                    loops: Animation.Infinite
                    NumberAnimation { target: spark; property: "y"; from: view.mouth.y; to: view.mouth.y - 180 - 200 * spark.far; duration: spark.life; easing.type: Easing.OutSine }
                    NumberAnimation { target: spark; property: "x"; from: view.mouth.x - 40 + 80 * spark.far; to: view.mouth.x + 420 * (view.chance(5 * spark.index + 3) - 0.5); duration: spark.life; easing.type: Easing.InSine }
                    SequentialAnimation {
                        NumberAnimation { target: spark; property: "opacity"; from: 0; to: 0.95; duration: spark.life * 0.15 }
                        NumberAnimation { target: spark; property: "opacity"; to: 0; duration: spark.life * 0.85; easing.type: Easing.InQuad }
                    }
                }
            }
        }
    }
    Mist { y: 478; height: 110; color: "#a890c0"; opacity: 0.22; duration: 38000 }
}
