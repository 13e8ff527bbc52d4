import QtQuick
import Game

// The menu's button of the season "The Long Wake".
GameButton {
    objectName: "menuSeason"
    small: true
    icon: "ui_calendar"
    text: L.s("MasterName-SE000001")
    onClicked: opener.OnClickBtn()
    BtnOpenSeasonEvent { id: opener }
}
