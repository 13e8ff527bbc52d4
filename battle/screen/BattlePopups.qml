import QtQuick
import Game

// Where a fighter's popups rise: above its middle, or from here to the right.
Item {
    property bool side: false
    onChildrenChanged: {
        for (let i = 0; i < children.length; ++i) (children[i] as BattlePopup).newer = children.length - 1 - i
    }
}
