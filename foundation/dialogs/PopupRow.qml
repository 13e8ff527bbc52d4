import QtQuick
import Game

// Rises over its parent and vanishes.
Item {
    GridPopupRow { lblBody: body; imgIcon: icon; moveTo: Qt.point(0, 40) }

    Picture { id: icon; width: 24; height: 24 }
    GameLabel {
        id: body
        x: 28
        style: Text.Outline
        styleColor: Theme.night
        font { pixelSize: Theme.textHeading; bold: true }
        wrapMode: Text.NoWrap
    }
}
