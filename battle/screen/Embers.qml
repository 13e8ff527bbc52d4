pragma ComponentBehavior: Bound
import QtQuick
import Game

// What is left of the slain: sparks that rise from all over the figure.
Item {
    id: embers
    property real age: 0                     // 1: the last one is out
    function chance(number) { return number * 0.618034 % 1 }
    Repeater {
        model: embers.age > 0 && embers.age < 1 ? 30 : 0
        Picture {
            required property int index
            readonly property real far: embers.chance(index + 1)
            readonly property real life: Math.max(0, Math.min(1, 1.5 * embers.age - 0.5 * embers.chance(3 * index + 1)))
            width: 24
            height: width
            x: embers.width * (0.2 + 0.55 * embers.chance(7 * index + 2)) + 26 * Math.sin(5 * life + index)
            y: embers.height * (0.25 + 0.65 * embers.chance(5 * index + 3)) - (60 + 110 * far) * life
            scale: 0.4 + 0.6 * far
            opacity: Math.sin(Math.PI * life)
            texture: "frame_glow"
            color: index % 4 ? Theme.ember : Theme.gold
        }
    }
}
