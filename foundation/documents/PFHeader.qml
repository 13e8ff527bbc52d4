import QtQuick
import Game

Item {
    VCCommonPrefab { lblBody: body }

    GameHeading {
        id: body
        width: parent.width
        height: parent.height - 8
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
        wrapMode: Text.Wrap
        maximumLineCount: 2
        fontSizeMode: Text.Fit
        minimumPixelSize: Theme.textSmall
    }
    GameDivider { width: parent.width; height: 8; anchors.bottom: parent.bottom }
}
