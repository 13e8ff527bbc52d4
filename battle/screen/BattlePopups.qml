import QtQuick
import Game

// The lane of a fighter's popups. The newest has its lower right corner here; older ones go upwards, or to the left.
Item {
    property bool sideways: false
    property real edge: 0                       // popups reach no further
    property real life: 0                       // all hit points: what takes few of them is told smaller
    property real figure: 0                     // its side, from which losses leap to their place; 0: they don't
    onChildrenChanged: {
        for (let i = children.length - 1; i >= 0; --i) {
            const popup = children[i] as BattlePopup
            popup.next = i + 1 < children.length ? children[i + 1] : null
            popup.newer = children.length - 1 - i
        }
    }
}
