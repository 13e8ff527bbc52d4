import QtQuick
import Game

// A heading and the buttons of its pieces.
Column {
    id: section
    property string title
    default property alias pieces: flow.data
    spacing: Theme.gap

    GameDivider { width: parent.width; text: section.title }
    Flow {
        id: flow
        width: parent.width
        spacing: Theme.gap
    }
}
