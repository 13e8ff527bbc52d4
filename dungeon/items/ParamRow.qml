import QtQuick
import Game

// An effect; a tap explains it. In a comparison its line begins with a mark, which is drawn as a sign of its own.
PointerArea {
    id: row
    property bool outgoing: false            // of the item that would be given up: only what is lost has a sign
    readonly property string mark: /^(<color=#...>[-+] <\/color>|\/ )/.exec(body.text)?.[0] ?? ""
    readonly property var sign: mark.includes("F0F") ? ["ui_cross", Theme.blood]
                              : outgoing || !mark ? ["", Theme.bone]
                              : mark.includes("0FF") ? ["ui_star", Theme.frost]
                              : mark.includes("0F0") ? ["ui_up", Theme.moss]
                              : mark.includes("F00") ? ["ui_down", Theme.blood] : ["", Theme.bone]
    width: parent ? parent.width : 0
    implicitHeight: 30

    GridParamRow { lblBody: body }
    Label { id: body; visible: false }
    Picture { y: 7; width: 16; height: 16; icon: row.sign[0]; color: row.sign[1] }
    GameLabel { visible: row.mark === "/ "; x: 3; anchors.verticalCenter: parent.verticalCenter; text: "=" }
    GameLabel {
        x: row.mark ? 22 : 0
        width: parent.width - x
        anchors.verticalCenter: parent.verticalCenter
        text: body.text.slice(row.mark.length)
        color: row.sign[1]
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        wrapMode: Text.NoWrap
        elide: Text.ElideRight
    }
}
