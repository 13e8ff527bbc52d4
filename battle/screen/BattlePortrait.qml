import QtQuick
import Game

// A fighter's picture. It breathes, shows what strikes it, reddens when hurt, turns to stone, and burns when slain.
Item {
    id: place
    property bool alive: true
    property real breath: 2.8                // seconds
    readonly property real wave: alive && !stone.visible ? 0.5 - Math.cos(2 * Math.PI * ambience.time / breath) / 2 : 0
    readonly property int steps: Math.max(1, height / 14)      // of a third of a unit: each costs a picture
    readonly property real air: Math.round(wave * steps) / steps
    property bool burns                      // when it is slain
    property real slump: burns && !alive && !stone.visible ? 1 : 0      // a statue stands
    Behavior on slump {
        enabled: place.slump === 0           // the next one stands at once
        NumberAnimation { duration: Theme.fade; easing.type: Easing.OutBounce }
    }
    property alias picture: picture
    property alias stone: stone
    property alias sign: blow.sign
    function strike(weight, hasSign)
    {
        if (weight > 0) reddening.restart()
        if (hasSign) blow.land(weight)
    }
    transform: Scale {                       // on its feet
        origin { x: place.width / 2; y: place.height * 0.93 }
        xScale: 1 - 0.008 * place.air
        yScale: 1 + 0.025 * place.air - 0.2 * place.slump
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
        property real pain: 0
        of: picture
        opacity: Math.max(pain, place.slump * Math.sqrt(picture.color.a))
        visible: opacity > 0
        color: place.slump > 0 ? Theme.ember : Theme.blood
        NumberAnimation { id: reddening; target: red; property: "pain"; from: 0.9; to: 0; duration: Theme.fade }
    }
    Embers { anchors.fill: parent; age: place.slump > 0 ? 1 - picture.color.a : 0 }
    BattleStrike { id: blow }
}
