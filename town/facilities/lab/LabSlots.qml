import QtQuick
import Game

// The five places of a job, and the parts in them; a tap explains a part.
Item {
    readonly property alias detail: detail
    implicitHeight: empty.height

    EquipDetailManager { id: detail; imgIcon: unused; rows: list }
    GridParamRowManager {
        id: list
        gridList: parts
        rowPrefab: GameRow {
            width: parent ? parent.width : 0
            height: Theme.touchSmall
            GridParamRow { lblBody: body }
            Picture { x: 10; y: 6; width: 30; height: width; icon: "2011-12-23_1-153" }
            GameLabel {
                id: body
                anchors { fill: parent; leftMargin: 50; rightMargin: Theme.gap }
                verticalAlignment: Text.AlignVCenter
                font.bold: true
                wrapMode: Text.NoWrap
                elide: Text.ElideRight
            }
        }
    }
    Picture { id: unused; visible: false }

    Column {
        id: empty
        width: parent.width
        spacing: 2
        Repeater {
            model: 5
            Picture {
                width: parent ? parent.width : 0
                height: Theme.touchSmall
                texture: "frame_field"
                border: 10
                color: Theme.slate
                GameLabel {
                    anchors.centerIn: parent
                    text: L.s("LB-Lab-EmptyPlace")
                    color: Theme.dust
                    font.pixelSize: Theme.textSmall
                }
            }
        }
    }
    Column { id: parts; width: parent.width; spacing: empty.spacing }
}
