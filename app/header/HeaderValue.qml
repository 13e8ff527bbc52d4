import QtQuick
import Game

// A value of the profile behind its icon: `HeaderValue { icon: "cur_soulstone"; type: LblHeaderSoulstone.SOULSTONE }`
Item {
    id: value
    property alias icon: picture.icon
    property alias type: binding.thisLblType
    implicitWidth: 98
    implicitHeight: Theme.iconSmall

    Picture { id: picture; width: 26; height: 26; anchors.verticalCenter: parent.verticalCenter }
    GameLabel {
        anchors { left: picture.right; leftMargin: 5; right: parent.right; verticalCenter: parent.verticalCenter }
        wrapMode: Text.NoWrap
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: Theme.textTiny
        font.bold: true
        LblHeaderSoulstone { id: binding }
    }
}
