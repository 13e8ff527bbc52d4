import QtQuick
import Game

Dropdown {
    id: dropdown
    implicitWidth: 200
    implicitHeight: Theme.touchSmall

    Picture {
        anchors.fill: parent
        texture: dropdown.pressed ? "frame_button_down" : "frame_button"
        border: 10
        color: dropdown.interactable ? Theme.leather : Theme.iron
    }
    GameLabel {
        anchors {
            left: parent.left
            right: arrow.left
            leftMargin: 14
            verticalCenter: parent.verticalCenter
            verticalCenterOffset: -2
        }
        text: dropdown.chosen
        color: dropdown.interactable ? Theme.bone : Theme.dust
        wrapMode: Text.NoWrap
        elide: Text.ElideRight
    }
    Picture {
        id: arrow
        anchors {
            right: parent.right
            rightMargin: 10
            verticalCenter: parent.verticalCenter
            verticalCenterOffset: -2
        }
        width: 20
        height: 20
        icon: "ui_down"
        color: Theme.ember
        rotation: dropdown.isOpen ? 180 : 0
    }

    // qmllint disable unqualified
    Loader {
        parent: dropdown.overlay
        anchors.fill: parent
        z: 1
        active: dropdown.isOpen
        sourceComponent: PointerArea {
            id: choice
            readonly property point place: dropdown.mapToItem(choice, 0, 0)
            readonly property real room: height - place.y - dropdown.height - Theme.margin
            cover: true
            onClicked: dropdown.isOpen = false
            CancelOperation { onTargetAction: dropdown.isOpen = false }

            GamePanel {
                x: choice.place.x
                y: choice.room > height ? choice.place.y + dropdown.height
                                        : Math.max(Theme.margin, choice.place.y - height)
                width: dropdown.width
                height: Math.min(options.height + 24, choice.height / 2)
                Component.onCompleted: Motion.open(this)
                GameList {
                    anchors { fill: parent; margins: 12 }
                    Column {
                        id: options
                        width: parent.width
                        Repeater {
                            model: dropdown.options
                            GameRow {
                                id: option
                                required property int index
                                required property string modelData
                                objectName: "option" + index
                                width: options.width
                                height: Theme.touchSmall
                                chosen: index === dropdown.index
                                onClicked: dropdown.Choose(index)
                                GameLabel {
                                    x: 12
                                    width: parent.width - 20
                                    anchors.verticalCenter: parent.verticalCenter
                                    text: option.modelData
                                    elide: Text.ElideRight
                                    wrapMode: Text.NoWrap
                                }
                            }
                        }
                    }
                }
            }
        }
    }
}
