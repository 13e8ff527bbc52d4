import QtQuick
import Game

// Buttons side by side; those that show are equally wide.
Row {
    id: row
    property int buttonHeight: Theme.touch
    width: parent ? parent.width : 0
    spacing: Theme.gap

    function share() {
        const count = visibleChildren.length
        for (let i = 0; i < count; ++i) {
            visibleChildren[i].width = (width - spacing * (count - 1)) / count
            visibleChildren[i].height = buttonHeight
        }
    }
    onVisibleChildrenChanged: share()
    onWidthChanged: share()
    Component.onCompleted: share()
}
