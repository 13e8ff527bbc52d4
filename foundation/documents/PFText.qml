import QtQuick
import Game

Item {
    VCCommonPrefab { lblBody: body }

    GameLabel {                                  // shrinks to stay inside its row
        id: body
        width: parent.width
        height: parent.height
        fontSizeMode: Text.Fit
        minimumPixelSize: Theme.textSmall
        elide: Text.ElideRight
        clip: contentHeight > height
    }
}
