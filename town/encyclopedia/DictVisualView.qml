import QtQuick
import Game

// A large picture of an enemy or a job, over whatever shows.
Item {
    anchors.fill: parent

    DictVisualManager { id: manager; goPanel: page; imgTarget: picture; lblName: page.heading; lblDesc: about }
    GamePage {
        id: page
        objectName: "pictureDetail"
        visible: false
        contentHeight: about.y + about.height
        onClosed: manager.CloseDialog()
        buttons: GameButton {
            objectName: "details"
            text: L.s("LB-Season-Details")
            onClicked: manager.OnClickEnemyDesc()
        }

        Picture { id: picture; width: parent.width; height: 300 }
        GameLabel { id: about; y: picture.height + Theme.gap; width: parent.width; color: Theme.ash }
    }
}
