import QtQuick
import Game

Item {
    VCCommonPrefab { lblBody: body }

    GameHeading {
        id: body
        width: parent.width
        height: parent.height - 14
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
        wrapMode: Text.Wrap
        maximumLineCount: 2
        fontSizeMode: Text.Fit
        minimumPixelSize: Theme.textSmall
    }
    GameDivider { width: parent.width; height: 8; anchors.top: body.bottom }
}
