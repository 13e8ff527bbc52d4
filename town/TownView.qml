import QtQuick
import Game

// The town at night, behind everything. What moves in it is small and slow.
Item {
    id: view
    clip: true
    readonly property int horizon: 396

    component House: Picture {
        property real size: 1
        property real shade: 1                            // 0: lost in the night
        width: 240 * size
        height: 300 * size
        color: Qt.rgba(shade, shade * 0.95, shade, 1)
    }
    // A lit window: where it lies in its house, and how restless its candle is
    component Light: Rectangle {
        id: light
        property int pace: 2400
        color: Theme.ember
        opacity: 0.7
        SequentialAnimation on opacity {
            loops: Animation.Infinite
            NumberAnimation { to: 0.42; duration: light.pace; easing.type: Easing.InOutSine }
            NumberAnimation { to: 0.74; duration: light.pace * 0.35; easing.type: Easing.InOutSine }
            NumberAnimation { to: 0.60; duration: light.pace * 0.2 }
            NumberAnimation { to: 0.78; duration: light.pace * 0.6; easing.type: Easing.InOutSine }
        }
    }

    component Smoke: Item {
        Repeater {
            model: 3
            Rectangle {
                id: puff
                required property int index
                width: 10
                height: 10
                radius: 5
                color: Theme.bone
                opacity: 0
                SequentialAnimation {
                    running: true
                    loops: Animation.Infinite
                    PauseAnimation { duration: 1800 * puff.index }
                    ParallelAnimation {
                        NumberAnimation { target: puff; property: "y"; from: 0; to: -70; duration: 5400 }
                        NumberAnimation { target: puff; property: "x"; from: 0; to: -22; duration: 5400; easing.type: Easing.InQuad }
                        NumberAnimation { target: puff; property: "scale"; from: 0.6; to: 3; duration: 5400 }
                        NumberAnimation { target: puff; property: "opacity"; from: 0.1; to: 0; duration: 5400 }
                    }
                }
            }
        }
    }

    // Only the ground of this picture is seen
    Picture { anchors.fill: parent; texture: "town"; fill: Picture.Crop }

    Rectangle {
        width: parent.width
        height: view.horizon
        gradient: Gradient {
            GradientStop { position: 0; color: Theme.night }
            GradientStop { position: 0.45; color: Qt.tint(Theme.night, Qt.alpha(Theme.violet, 0.16)) }
            GradientStop { position: 0.8; color: Qt.tint(Theme.night, Qt.alpha(Theme.rose, 0.28)) }
            GradientStop { position: 1; color: Qt.tint(Theme.night, Qt.alpha(Theme.ember, 0.42)) }
        }
    }
    Repeater {
        model: [[40, 178, 2], [96, 226, 1.5], [150, 168, 1.5], [222, 204, 2], [268, 158, 1.5], [300, 240, 1.5], [404, 250, 2], [430, 176, 1.5], [20, 262, 1.5]]
        Rectangle {
            required property var modelData
            x: modelData[0]
            y: modelData[1]
            width: modelData[2]
            height: width
            radius: width
            color: Theme.bone
            opacity: 0.7
        }
    }
    Repeater {                                            // the moon in its haze
        model: 8
        Rectangle {
            required property int index
            x: 364 - width / 2
            y: 192 - width / 2
            width: 42 + 12 * index
            height: width
            radius: width / 2
            color: Theme.bone
            opacity: 0.032
        }
    }
    Rectangle { x: 346; y: 174; width: 36; height: 36; radius: 18; color: Theme.bone; opacity: 0.9 }

    Rectangle {                                           // haze, where earth and sky meet
        y: view.horizon - 26
        width: parent.width
        height: 60
        gradient: Gradient {
            GradientStop { position: 0; color: Qt.alpha(Theme.rose, 0) }
            GradientStop { position: 0.42; color: Qt.alpha(Theme.rose, 0.16) }
            GradientStop { position: 1; color: Qt.alpha(Theme.rose, 0) }
        }
    }

    House {
        x: 128; y: 182; size: 0.78; shade: 0.42
        texture: "town_church"
        Light { x: 48; y: 145; width: 28; height: 28; radius: 14; pace: 5200 }
    }
    House {
        x: -46; y: 172; size: 0.9; shade: 0.62
        texture: "town_manor"
        Light { x: 66; y: 106; width: 30; height: 38; pace: 3100 }
        Light { x: 130; y: 176; width: 28; height: 28; radius: 14; pace: 4300 }
    }
    House {
        x: 262; y: 158; size: 0.98; shade: 0.85
        texture: "town_house"
        Light { x: 107; y: 160; width: 15; height: 26; radius: 5; pace: 2700 }
        Light { x: 148; y: 160; width: 15; height: 26; radius: 5; pace: 3700 }
    }
    Smoke { x: 434; y: 262 }
    House { x: 120; y: 236; size: 0.82; texture: "town_well" }

    // It looks about
    Picture {
        id: raven
        property bool back: false
        x: 236
        y: 266
        width: 30
        height: 30
        icon: "town_raven"
        transform: Scale { origin.x: 15; xScale: raven.back ? -1 : 1 }
        SequentialAnimation on back {
            loops: Animation.Infinite
            PauseAnimation { duration: 7000 }
            PropertyAction { value: true }
            PauseAnimation { duration: 2600 }
            PropertyAction { value: false }
        }
    }
    // What rises from the well
    Repeater {
        model: 5
        Rectangle {
            id: soul
            required property int index
            readonly property int way: 7000 + 900 * index
            width: 3 + index % 2
            height: width
            radius: width
            color: Theme.wisp
            opacity: 0
            Rectangle { anchors.centerIn: parent; width: 14; height: 14; radius: 7; color: Theme.wisp; opacity: 0.18 }
            SequentialAnimation {
                running: true
                loops: Animation.Infinite
                PauseAnimation { duration: 1700 * soul.index }
                ParallelAnimation {
                    NumberAnimation { target: soul; property: "y"; from: 372; to: 150; duration: soul.way; easing.type: Easing.InQuad }
                    NumberAnimation { target: soul; property: "x"; from: 200 + 12 * soul.index; to: 150 + 40 * soul.index; duration: soul.way; easing.type: Easing.InOutSine }
                    SequentialAnimation {
                        NumberAnimation { target: soul; property: "opacity"; to: 0.9; duration: soul.way * 0.25 }
                        NumberAnimation { target: soul; property: "opacity"; to: 0; duration: soul.way * 0.75 }
                    }
                }
            }
        }
    }
}
