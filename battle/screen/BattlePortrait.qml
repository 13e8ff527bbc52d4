import QtQuick
import Game

// A fighter's picture. It reddens when a hit is felt, and turns to stone.
Item {
    id: place
    property alias picture: picture
    property alias stone: stone
    function wound() { reddening.restart() }

    component Tinted: Picture {
        required property Picture of
        x: of.x
        y: of.y
        width: of.width
        height: of.height
        texture: of.texture
    }
    Picture { id: picture; width: place.width; height: place.height }
    Tinted { id: stone; of: picture; visible: false; color: Theme.dust }
    Tinted {
        id: red
        of: picture
        opacity: 0
        visible: opacity > 0
        color: Theme.blood
        NumberAnimation { id: reddening; target: red; property: "opacity"; from: 0.9; to: 0; duration: Theme.fade }
    }
}
