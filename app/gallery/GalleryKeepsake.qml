import QtQuick
import Game

// A note that outlives its scene, though not its time.
GameLabel {
    objectName: "keepsake"
    x: Theme.margin
    y: parent ? parent.height - height - Theme.margin : 0
    text: "This note stays for 8 seconds, in any scene."
    color: Theme.gold
    style: Text.Outline
    styleColor: Theme.night
    DontDestroy { }
    AutoDestroy { destroyTime: 8 }
}
