import QtQuick
import Game

// Where a fighter's popups rise.
Item {
    id: place
    onChildrenChanged: {
        for (let i = 0; i < children.length; ++i) (children[i] as BattlePopup).newer = children.length - 1 - i
    }
}
