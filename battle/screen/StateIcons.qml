import QtQuick
import Game

// A fighter's timed states, the newest first. A touch lists them all.
PointerArea {
    id: area
    property alias m0: s0.mark
    property alias m1: s1.mark
    property alias m2: s2.mark
    property alias m3: s3.mark
    property alias m4: s4.mark
    property alias m5: s5.mark
    property alias m6: s6.mark
    property alias more: more
    implicitWidth: icons.width
    implicitHeight: Theme.touchSmall

    Row {
        id: icons
        spacing: 2
        StateIcon { id: s0 }
        StateIcon { id: s1 }
        StateIcon { id: s2 }
        StateIcon { id: s3 }
        StateIcon { id: s4 }
        StateIcon { id: s5 }
        StateIcon { id: s6 }
        GameLabel { id: more; anchors.verticalCenter: parent.verticalCenter; color: Theme.ash; font.bold: true }
    }
}
