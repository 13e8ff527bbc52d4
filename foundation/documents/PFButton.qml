import QtQuick
import Game

Item {
    VCCommonPrefab { id: row; lblBody: body }

    GameButton {
        objectName: "documentButton"
        width: parent.width - 60
        anchors.centerIn: parent
        text: body.text
        onClicked: row.OnClickButton()
        Label { id: body; opacity: 0 }
    }
}
