import QtQuick
import Game

// News that only have to be taken note of.
EventView {
    property string image
    property string textKey
    picture.texture: image
    body.text: L.s(textKey)
    first.text: L.s("WORD_CLOSE")
    second.visible: false
}
