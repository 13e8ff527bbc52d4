import QtQuick
import Game

// The look of an object that the game switches on and off at once: it leaves softly, and takes no touches meanwhile.
Item {
    id: face
    required property Item of

    enabled: of.visible
    visible: of.visible || opacity > 0
    opacity: of.visible ? 1 : 0
    Behavior on opacity {
        enabled: !face.of.visible
        NumberAnimation { duration: Theme.close }
    }
}
