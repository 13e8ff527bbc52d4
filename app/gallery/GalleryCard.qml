import QtQuick
import Game

// A row with nothing but a caption.
GameRow {
    property alias text: caption.text
    height: Theme.touchSmall
    GameLabel { id: caption; anchors.centerIn: parent }
}
