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

    // Only the ground of this picture is seen
    Picture { anchors.fill: parent; texture: "place_town"; fill: Picture.Crop }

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
    Rectangle { x: 322; y: 150; width: 84; height: 84; radius: 42; color: Theme.bone; opacity: 0.07 }
    Rectangle { x: 336; y: 164; width: 56; height: 56; radius: 28; color: Theme.bone; opacity: 0.12 }
    Rectangle { x: 346; y: 174; width: 36; height: 36; radius: 18; color: Theme.bone; opacity: 0.9 }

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
    House { x: 120; y: 236; size: 0.82; texture: "town_well" }
}
