import QtQuick
import Game

// A fighter's hit points, drawn from the line that the rules write into `source`: "60+10***" becomes the number, the
// shield behind its icon, and a pip for each charge of the barrier.
Row {
    id: health
    readonly property alias source: source
    readonly property real shield: Number(/<color=#FF0>\+([^<]*)/.exec(source.text)?.[1] ?? 0)
    readonly property string barrier: /<color=#0F0>(\*[^<]*)/.exec(source.text)?.[1] ?? ""
    readonly property string charges: barrier.replace(/\*/g, "")       // too many for pips, or unknown
    height: 22
    spacing: 4

    component Figure: GameLabel {
        visible: text
        anchors.verticalCenter: parent.verticalCenter
        font { pixelSize: Theme.textLarge; bold: true }
        style: Text.Outline
        styleColor: Theme.night
        wrapMode: Text.NoWrap
    }
    Label { id: source; visible: false }
    Figure { text: source.text.replace(/<color=#(FF0>\+|0F0>\*)[^<]*<\/color>/g, ""); rightPadding: 4 }
    Picture { visible: health.shield > 0; width: 22; height: 22; icon: "state_checked_shield_ember" }
    Figure { text: health.shield > 0 ? health.shield : ""; color: Theme.gold; rightPadding: 4 }
    Repeater {
        model: health.charges ? 1 : health.barrier.length
        Rectangle {
            y: 4
            width: 14
            height: 14
            radius: 7
            color: Theme.frost
            border { width: 2; color: Theme.night }
        }
    }
    Figure { text: health.charges; color: Theme.frost }
}
