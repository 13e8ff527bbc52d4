import QtQuick
import Game

// A hint that shows until that step of the tutorial is done.
Item {
    id: hint
    required property int step
    required property string textKey
    property string arrow: "ui_down"
    x: Theme.margin
    height: Theme.touchSmall

    TutorialManager { tutorialNo: hint.step; goTarget: plate }
    HintPlate {
        id: plate
        objectName: "hint" + hint.step
        visible: false
        width: hint.width
        text: L.s(hint.textKey)
        arrow: hint.arrow
    }
}
