import QtQuick
import Game

Item {
    id: scene

    FirstScreen {
        lblWelcome: welcome
        lblFloor: floor
        ipfName: name
        sldFloor: depth
        tglLantern: lantern
        btnDescend: descend
        btnReturn: goBack
        gmoDark: dark
        gridList: rooms
        rowPrefab: roomRow
    }

    Picture {
        anchors.fill: parent
        texture: "place_well"
        fill: Picture.Crop
    }
    Rectangle {
        id: dark
        anchors.fill: parent
        color: Theme.night
        opacity: 0.6
    }

    GameHeading {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 26
        text: "Mournwell"
        font.pixelSize: 52
        style: Text.Outline
        styleColor: Theme.night
    }
    GameHeading {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 86
        text: "嘆きの井戸"
        color: Theme.bone
        style: Text.Outline
        styleColor: Theme.night
    }

    GamePanel {
        anchors { left: parent.left; right: parent.right; top: parent.top; bottom: parent.bottom; margins: Theme.margin; topMargin: 200 }

        Column {
            id: controls
            x: Theme.margin
            y: Theme.margin
            width: parent.width - 2 * x
            spacing: Theme.gap

            GameLabel { id: welcome; objectName: "welcome"; width: parent.width; horizontalAlignment: Text.AlignHCenter }
            GameTextField { id: name; objectName: "name"; width: parent.width; placeholder: "Name 名前"; maximumLength: 16 }
            Item {
                width: parent.width
                height: Theme.touch
                GameSlider { id: depth; objectName: "depth"; width: parent.width - 90; anchors.verticalCenter: parent.verticalCenter; from: 1; to: 99; wholeNumbers: true }
                GameLabel { id: floor; width: 80; anchors { right: parent.right; verticalCenter: parent.verticalCenter } horizontalAlignment: Text.AlignRight }
            }
            GameToggle { id: lantern; objectName: "lantern"; text: "Lantern 灯り"; isOn: true }
            GameDivider { width: parent.width; text: "Rooms 部屋" }
        }
        GameList {
            anchors { left: parent.left; right: parent.right; top: controls.bottom; bottom: buttons.top; margins: Theme.margin; topMargin: Theme.gap }
            Column {
                id: rooms
                objectName: "rooms"
                width: parent.width - Theme.gap
                spacing: 4
            }
        }
        Row {
            id: buttons
            anchors { bottom: parent.bottom; horizontalCenter: parent.horizontalCenter; bottomMargin: Theme.margin }
            spacing: Theme.gap
            GameButton { id: goBack; objectName: "return"; width: 130; text: "Climb 登る" }
            GameButton { id: descend; objectName: "descend"; width: 230; kind: GameButton.Primary; text: "Descend 降りる"; icon: "ui_down" }
        }
    }

    Component {
        id: roomRow
        GameRow {
            width: parent ? parent.width : 0

            FirstRoomRow { imgIcon: icon; lblName: title; lblBody: body }
            Picture { id: icon; x: 8; width: Theme.icon; height: width; anchors.verticalCenter: parent.verticalCenter }
            GameLabel { id: title; x: 68; y: 10; width: parent.width - x - 8; font.bold: true; wrapMode: Text.NoWrap; elide: Text.ElideRight }
            GameLabel { id: body; x: 68; y: 35; width: parent.width - x - 8; color: Theme.ash; font.pixelSize: Theme.textSmall; wrapMode: Text.NoWrap; elide: Text.ElideRight }
        }
    }
}
