pragma ComponentBehavior: Bound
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
    property bool dimsEnding
    implicitWidth: icons.width
    implicitHeight: Theme.touchSmall

    component Mark: StateIcon { dimsEnding: area.dimsEnding }

    Row {
        id: icons
        spacing: 2
        Mark { id: s0 }
        Mark { id: s1 }
        Mark { id: s2 }
        Mark { id: s3 }
        Mark { id: s4 }
        Mark { id: s5 }
        Mark { id: s6 }
        GameLabel { id: more; anchors.verticalCenter: parent.verticalCenter; color: Theme.ash; font.bold: true }
    }
}
