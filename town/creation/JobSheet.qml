import QtQuick
import Game

// What a job is good at.
Item {
    anchors.fill: parent

    JobInformationDialog {
        id: sheet
        targetGMO: page
        imgStand: stand
        lblName: page.heading
        lblBody: body
        lblParam: bars
    }

    GamePage {
        id: page
        objectName: "jobSheet"
        visible: false
        contentHeight: body.y + body.height + Theme.gap
        onClosed: sheet.OnClickCloseWindow()
        buttons: GameButton { objectName: "traits"; text: L.s("LB-Create-Traits"); onClicked: sheet.OnClickOpenParam() }

        Picture { id: stand; width: parent.width / 2; height: 220 }
        GameLabel {
            id: bars
            anchors { right: parent.right; rightMargin: Theme.margin; verticalCenter: stand.verticalCenter }
            horizontalAlignment: Text.AlignRight
            font.pixelSize: Theme.textHeading
            lineHeight: 1.3
        }
        GameLabel { id: body; y: stand.height + Theme.gap; width: parent.width; lineHeight: 1.15 }
    }
}
