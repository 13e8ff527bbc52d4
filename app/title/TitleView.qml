pragma ComponentBehavior: Bound
import QtQuick
import Game

// The rim of the well on a night with a moon: light that breathes, sparks, mist and a few bats.
Item {
    id: view
    width: 450
    height: 800
    anchors.centerIn: parent
    // It fills the window, unless that would leave little more of it than the well: then its sides sink into the night.
    scale: Math.max(Math.min(parent.width / width, 1.2), parent.height / height)
    clip: width * scale < parent.width - 1

    readonly property point mouth: Qt.point(225, 425)      // of the well
    function chance(number) { return number * 0.618034 % 1 }
    function swing(seconds) { return (1 - Math.cos(2 * Math.PI * ambience.time / seconds)) / 2 }  // 0 to 1 and back

    Ambience { id: ambience }

    // The night stands far away: it moves less than what is near.
    Picture {
        id: night
        width: parent.width + 16
        height: parent.height
        x: Math.round(8 * view.swing(28)) - 8
        texture: "title_night"
        fill: Picture.Crop
    }
    Repeater {
        model: 3
        Picture {
            id: bat
            required property int index
            readonly property real way: Math.min(1, (ambience.time + 17 - 0.9 * index) % (18 + index) / 9.5)
            width: 15 + 5 * view.chance(index + 1)
            height: width
            x: 480 - 520 * way
            y: 330 - 20 * index - (115 - 38 * index) * Math.sin(2.4 * way)
            visible: way < 1
            icon: "title_bat"
            transform: Scale { origin.y: bat.height / 2; yScale: 1 - 0.65 * view.swing(0.2) }
        }
    }
    Mist { y: 385; height: 100; color: "#c8a8d8"; opacity: 0.30; drift: ambience.time / 60 }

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
        opacity: Math.round(20 + 22 * view.swing(5.6)) / 100  // in steps: each one redraws half the picture
    }
    Repeater {
        model: 18
        Picture {
            required property int index
            readonly property real far: view.chance(index + 1)
            readonly property real life: 4.2 + 3.6 * view.chance(3 * index + 2)
            readonly property real age: (ambience.time / life + view.chance(7 * index + 5)) % 1
            width: 5 + 9 * far * far
            height: width
            x: view.mouth.x + 80 * (far - 0.5) + 380 * (view.chance(5 * index + 3) - 0.5) * age * age
            y: view.mouth.y - (180 + 200 * far) * Math.sin(age * Math.PI / 2)
            opacity: 0.95 * Math.min(age / 0.15, 1 - age * age)
            texture: "frame_glow"
            color: index % 5 ? Theme.gold : Theme.wisp
        }
    }
    Mist { y: 478; height: 110; color: "#a890c0"; opacity: 0.22; drift: ambience.time / 38 }
    Rectangle {
        visible: view.clip
        anchors { fill: parent; margins: -1 }
        gradient: Gradient {
            orientation: Gradient.Horizontal
            GradientStop { position: 0.01; color: Theme.night }
            GradientStop { position: 0.18; color: Qt.alpha(Theme.night, 0) }
            GradientStop { position: 0.82; color: Qt.alpha(Theme.night, 0) }
            GradientStop { position: 0.99; color: Theme.night }
        }
    }
}
