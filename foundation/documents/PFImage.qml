import QtQuick
import Game

Item {
    VCCommonPrefab { imgStand: image }
    Picture { id: image }
}
