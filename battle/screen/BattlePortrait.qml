import QtQuick
import Game

// A fighter's picture. It breathes, reddens when a hit is felt, and turns to stone.
Item {
    id: place
    property bool alive: true
    property real breath: 2.8                // seconds
    readonly property real air: alive && !stone.visible ? 0.5 - Math.cos(2 * Math.PI * ambience.time / breath) / 2 : 0
    property alias picture: picture
    property alias stone: stone
    function wound() { reddening.restart() }
    transform: Scale {                       // on its feet
        origin { x: place.width / 2; y: place.height * 0.93 }
        xScale: 1 - 0.008 * place.air
        yScale: 1 + 0.025 * place.air
    }

    Ambience { id: ambience }

    component Tinted: Picture {
        required property Picture of
        x: of.x
        y: of.y
        width: of.width
        height: of.height
        texture: of.texture
    }
    Picture { id: picture; width: place.width; height: place.height }
    Tinted { id: stone; of: picture; visible: false; opacity: picture.color.a; color: Theme.dust }
    Tinted {
        id: red
        of: picture
        opacity: 0
        visible: opacity > 0
        color: Theme.blood
        NumberAnimation { id: reddening; target: red; property: "opacity"; from: 0.9; to: 0; duration: Theme.fade }
    }
}
