import QtQuick
import Game

// The menu's button of the page that explains a run.
GameButton {
    objectName: "howToPlay"
    small: true
    icon: "ui_info"
    text: L.s("LB-Town-HowToPlay")
    onClicked: opener.OnClickBtn("news.help_run")
    BtnOpenDocument { id: opener }
}
