import QtQuick
import Game

// One `Primary` button on a screen, beside `Plain` ones; `Danger` for what can't be undone. An icon, a text or both.
Button {
    id: button

    enum Kind { Plain, Primary, Danger }
    property int kind: GameButton.Plain
    property bool small: false
    property string words: text  // what is shown of it
    property int textSize: small ? Theme.textSmall : Theme.textBody
    readonly property bool isDown: pressed && interactable
    readonly property color ink: !interactable ? Theme.dust : kind === GameButton.Primary && frame.implicitWidth
                               ? Theme.night : Theme.bone  // without content there is no frame to write on
    readonly property real edges: (small ? 24 : 36) + (icon ? picture.width + face.spacing : 0)

    implicitWidth: Math.max(implicitHeight, label.implicitWidth + edges)
    implicitHeight: small ? Theme.touchSmall : Theme.touch
    onIsDownChanged: if (!isDown) Motion.settle(button)
    SoundThrower { castWhenClick: true; thisSound: SoundThrower.OK }

    Picture {
        id: frame
        anchors.fill: parent
        texture: button.isDown ? "frame_button_down" : "frame_button"
        border: 10
        color: !button.interactable ? Theme.iron : button.kind === GameButton.Primary ? Theme.ember
             : button.kind === GameButton.Danger ? Theme.blood : Theme.leather
    }
    Row {
        id: face
        anchors.centerIn: parent
        anchors.verticalCenterOffset: button.isDown ? 2 : -2
        spacing: 6
        Picture {
            id: picture
            visible: button.icon
            icon: button.icon
            color: button.ink
            width: Theme.iconSmall - 4
            height: width
        }
        GameLabel {
            id: label
            visible: button.text
            width: Math.min(implicitWidth, button.width - button.edges)
            anchors.verticalCenter: parent.verticalCenter
            text: button.words
            color: button.ink
            horizontalAlignment: Text.AlignHCenter
            wrapMode: Text.NoWrap
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 10
            elide: Text.ElideRight
            font { pixelSize: button.textSize; bold: true }
        }
    }
}
