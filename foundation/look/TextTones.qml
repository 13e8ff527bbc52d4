import QtQuick
import Game

// What the pure colours in the tags of rules and texts look like.
QtObject {
    readonly property var shown: ({
        "#f00": Theme.blood, "#fb0": Theme.ember, "#ff0": Theme.gold, "#0f0": Theme.moss,
        "#0ff": Theme.frost, "#f0f": Theme.violet, "#999": Theme.ash, "#666": Theme.dust,
        "#900": Theme.blood, "#909": Theme.violet
    })
}
