import QtQuick
import Game

GameToggle {
    textFirst: true
    width: parent ? parent.width : 0
    height: Theme.touch
}
