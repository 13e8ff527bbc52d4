import QtQuick
import Game

// What stands around a fighter and will be felt by its opponent. A tap explains it.
PointerArea {
    property alias shield: shield
    property alias barrier: barrier
    property alias reflect: reflect
    property alias evileye: evileye
    property alias pursuit: pursuit
    property alias needle: needle
    implicitWidth: icons.width
    implicitHeight: icons.height

    component Mark: Picture { visible: false; width: 26; height: 26 }
    Row {
        id: icons
        spacing: 2
        Mark { id: shield; icon: "state_checked_shield_ember" }
        Mark { id: barrier; icon: "state_surrounded_shield_steel" }
        Mark { id: reflect; icon: "state_shield_bounces_steel" }
        Mark { id: evileye; icon: "state_evil_eyes_moss" }
        Mark { id: pursuit; icon: "state_striking_arrows_ember" }
        Mark { id: needle; icon: "state_porcupine_steel" }
    }
}
