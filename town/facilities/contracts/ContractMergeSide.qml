import QtQuick
import Game

// The base or the material of a merge, above its button.
Item {
    id: side
    readonly property alias panel: panel
    property alias kind: button.kind
    signal clicked

    ContractMergeOnePanel {
        id: panel
        lblHeader: header
        lblName: name
        imgIcon: icon
        params: states
        lblBtnMerge: button
    }
    GridParamRowManager { id: states; gridList: rows; rowPrefab: Component { ParamRow { } } }

    Picture {
        anchors { fill: parent; bottomMargin: button.height + Theme.gap }
        texture: "frame_card"
        border: 8
        color: Theme.slate
    }
    Column {
        x: Theme.gap
        y: Theme.gap
        width: parent.width - 2 * x
        spacing: 4
        GameLabel { id: header; anchors.horizontalCenter: parent.horizontalCenter; color: Theme.ash }
        Picture { id: icon; anchors.horizontalCenter: parent.horizontalCenter; width: Theme.icon; height: width }
        GameLabel {
            id: name
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
            font.bold: true
            maximumLineCount: 3
            elide: Text.ElideRight
        }
        Column { id: rows; width: parent.width }
    }
    GameButton {
        id: button
        objectName: "button"
        width: parent.width
        anchors.bottom: parent.bottom
        onClicked: side.clicked()
    }
}
