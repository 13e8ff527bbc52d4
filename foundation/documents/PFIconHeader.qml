import QtQuick
import Game

Item {
    VCCommonPrefab { lblBody: body; imgIcon: icon }

    Picture { id: icon; width: 44; height: 44; anchors.verticalCenter: parent.verticalCenter }
    GameHeading {
        id: body
        x: 54
        width: parent.width - x
        height: parent.height - 8
        anchors.verticalCenter: parent.verticalCenter
        verticalAlignment: Text.AlignVCenter
        wrapMode: Text.Wrap
        maximumLineCount: 2
        fontSizeMode: Text.Fit
        minimumPixelSize: Theme.textSmall
    }
}
