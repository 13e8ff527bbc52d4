import QtQuick
import Game

// Message, question and text input. The one that opened last lies on top, as it is the one that takes the back key.
Item {
    id: stack
    property int openings
    anchors.fill: parent

    MessageDialog { onOpened: z = ++stack.openings }
    ConfirmDialog { onOpened: z = ++stack.openings }
    TextDialog { onOpened: z = ++stack.openings }
}
