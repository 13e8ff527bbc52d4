import QtQuick
import Game

// A skill and how long it still rests, at a glance.
Item {
    width: 44
    height: 44
    GridUsableSkillRow { imgIcon: icon; lblCooldown: cooldown }
    Picture { id: icon; anchors.fill: parent; opacity: cooldown.text ? 0.4 : 1 }
    GameLabel {
        id: cooldown
        anchors.centerIn: parent
        color: Theme.frost
        font { pixelSize: 22; bold: true }
        style: Text.Outline
        styleColor: Theme.night
    }
}
