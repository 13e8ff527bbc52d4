import QtQuick
import Game

Picture {
    anchors.horizontalCenter: parent.horizontalCenter
    y: 34
    width: 430
    height: 150
    texture: "logo"
}
