import QtQuick
import Game

// A house on the square, placed by the middle of its foot. While it is open it has a sign and can be entered.
Item {
    id: house
    required property string door        // names its button
    required property point foot
    required property bool open
    property alias texture: picture.texture
    property alias sign: sign.text
    property int size: 88
    signal entered

    x: foot.x - size / 2
    y: foot.y - size
    width: size
    height: size

    Picture { id: picture; anchors.fill: parent; scale: button.pressed ? 1.06 : 1 }
    Button {
        id: button
        objectName: house.door
        visible: house.open
        anchors { fill: parent; bottomMargin: -18 }
        onClicked: house.entered()
        SoundThrower { castWhenClick: true; thisSound: SoundThrower.OK }

        Picture {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            width: Math.max(58, sign.implicitWidth + 18)
            height: 26
            texture: "frame_button"
            border: 10
            color: button.pressed ? Theme.ember : Theme.leather
            GameLabel {
                id: sign
                anchors { centerIn: parent; verticalCenterOffset: -2 }
                wrapMode: Text.NoWrap
                font { pixelSize: Theme.textSmall; bold: true }
            }
        }
    }
}
