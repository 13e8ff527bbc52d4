import QtQuick
import Game

// What the pure colours in the tags of rules and texts look like.
QtObject {
    readonly property var shown: ({
        "#f00": Theme.wound, "#fb0": Theme.ember, "#ff0": Theme.gold, "#0f0": Theme.moss,
        "#0ff": Theme.frost, "#f0f": Theme.violet, "#999": Theme.ash, "#666": Theme.dust,
        "#900": Theme.wound, "#b00": Theme.wound, "#f33": Theme.wound, "#0d0": Theme.moss, "#0b0": Theme.moss,
        "#909": Theme.violet, "#b0b": Theme.violet, "#f3f": Theme.violet, "#099": Theme.wisp,
        "#990": Theme.gold, "#bb0": Theme.gold, "#fff": Theme.bone
    })
}
