import QtQuick
import Game

// The look of an object that the game switches on and off at once: it leaves softly, and takes no touches meanwhile.
Item {
    id: face
    required property Item of

    enabled: of.visible
    visible: false
    Component.onCompleted: visible = of.visible

    Connections {
        target: face.of
        function onVisibleChanged() {
            if (!face.of.visible) return leaving.start()
            leaving.stop()
            face.opacity = 1
            face.visible = true
        }
    }
    NumberAnimation {
        id: leaving
        target: face
        property: "opacity"
        to: 0
        duration: Theme.close
        onFinished: face.visible = false
    }
}
