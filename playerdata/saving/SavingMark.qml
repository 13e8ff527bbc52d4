import QtQuick
import Game

Item {
    anchors.fill: parent
    SavingManager { goPanel: mark }

    Picture {
        id: mark
        objectName: "saving"
        visible: false
        x: parent.width - width - Theme.margin
        y: parent.height - height - Theme.margin
        width: Theme.iconSmall
        height: width
        icon: "ui_save"
        color: Theme.ember
        SequentialAnimation on opacity {
            running: mark.visible
            loops: Animation.Infinite
            NumberAnimation { from: 0.3; to: 1; duration: Theme.fade }
            NumberAnimation { from: 1; to: 0.3; duration: Theme.fade }
        }
    }
}
