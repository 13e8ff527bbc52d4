import QtQuick
import Game

TextField {
    id: field
    width: 200
    height: Theme.touchSmall
    leftPadding: 12
    rightPadding: 12
    verticalAlignment: TextInput.AlignVCenter
    color: interactable ? Theme.bone : Theme.ash
    selectionColor: Theme.ember
    selectedTextColor: Theme.night
    font { family: Fonts.body; pixelSize: Theme.textBody; weight: 500 }
    clip: true
    onTextChanged: if (!interactable) cursorPosition = 0         // what is only read shows its beginning

    Picture {
        z: -1
        anchors.fill: parent
        texture: "frame_field"
        border: 10
        color: field.activeFocus ? Theme.ash : Theme.leather
    }
    GameLabel {
        visible: !field.text && !field.preeditText
        x: field.leftPadding
        width: field.width - 2 * x
        anchors.verticalCenter: parent.verticalCenter
        text: field.placeholder
        color: Theme.ash
        opacity: 0.7
        wrapMode: Text.NoWrap
        elide: Text.ElideRight
    }
}
