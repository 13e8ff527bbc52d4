import QtQuick
import Game

Item {
    anchors.fill: parent
    UntouchableManager { goTarget: blocker }
    PointerArea { id: blocker; objectName: "blocker"; anchors.fill: parent; visible: false; cover: true }
}
