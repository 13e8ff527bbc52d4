pragma Singleton
import QtQuick

// The short movements that make things felt. Nothing is made before it moves, and nothing waits for an end.
QtObject {
    id: motion

    function settle(item) { play(settling, item) }       // a button after its press
    function open(item) { play(opening, item) }          // a dialog, a panel, a drawer
    function appear(item) { play(appearing, item) }      // a cover, a picture that came late

    function play(kind, item) { kind.createObject(motion, { target: item }).start() }

    readonly property Component settling: Component {
        NumberAnimation {
            property: "scale"; from: 0.97; to: 1
            duration: Theme.press * 2; easing { type: Easing.OutBack; overshoot: 3 }
            onFinished: destroy()
        }
    }
    readonly property Component opening: Component {
        ParallelAnimation {
            id: both
            property Item target
            NumberAnimation {
                target: both.target
                property: "scale"
                from: 0.92
                to: 1
                duration: Theme.open
                easing.type: Easing.OutCubic
            }
            NumberAnimation { target: both.target; property: "opacity"; from: 0; to: 1; duration: Theme.open * 0.6 }
            onFinished: destroy()
        }
    }
    readonly property Component appearing: Component {
        NumberAnimation {
            property: "opacity"; from: 0; to: 1; duration: Theme.open
            onFinished: destroy()
        }
    }
}
