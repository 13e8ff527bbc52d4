import QtQuick
import Game

// A slab of stone that carries a dialog or a part of a screen. Touches don't fall through it.
PointerArea {
    id: panel
    cover: true
    onVisibleChanged: if (visible) Motion.open(panel)

    Picture {
        anchors { fill: parent; margins: -12 }
        texture: "frame_panel"
        border: 36
    }
    Picture {
        anchors { fill: parent; margins: 6 }
        texture: "frame_stone"
        fill: Picture.Tile
    }
}
