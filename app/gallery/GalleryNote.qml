import QtQuick
import Game

// Hidden until something switches it on; the back key switches it off again.
GameLabel {
    id: note
    visible: false
    color: Theme.gold
    Disabler { target: note; flg: false }
    EscKeyChild { message: "DoAction" }
}
