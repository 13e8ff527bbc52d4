pragma ComponentBehavior: Bound
import QtQuick
import Game

// A room ahead. The next ones are doorways, for the thumb; those behind them lie in fog and only show their marks.
PointerArea {
    id: card
    property bool far
    property bool isHere                     // its colour and states stand beside it, as signs
    readonly property var marks: [first, second, third, fourth]
    readonly property var shown: marks.filter(mark => mark.visible).map(mark => mark.picture)
    readonly property bool isEmpty: shown.length === 0 && !place.visible && !row.barred
    readonly property bool hasBoss: shown.includes(L.s("WORD_IMAGE_ICON_BOSS"))
    readonly property bool hasWanderer: shown.includes(L.s("WORD_IMAGE_ICON_PLAYER_CORPSE"))
    readonly property bool isDeadly: hasWanderer || shown.some(picture => /boss|conquest|disaster|risky/.test(picture))

    component Words: GameLabel {
        width: parent.width
        horizontalAlignment: Text.AlignHCenter
        color: card.far ? Theme.ash : Theme.bone
        font { pixelSize: card.far ? Theme.textSmall : Theme.textLarge; bold: !card.far }
    }
    component Mark: RoomMark {
        small: card.far
        alone: !card.far && card.shown.length === 1
        width: small ? 34 : card.width - 3 * Theme.margin
    }

    GridRoomProgressRow {
        id: row
        lblCurrent: place
        imgBack: air
        iconMission: mission
        lblColor: miasma
        typesIcons: [first.mark, second.mark, third.mark, fourth.mark]
    }

    Rectangle { visible: card.far; anchors.fill: parent; radius: Theme.radius; color: Theme.night; opacity: 0.55 }
    Doorway {
        visible: !card.far
        anchors.fill: parent
        light: row.barred ? Theme.dust : card.isDeadly ? Theme.blood : card.isEmpty ? Theme.steel : Theme.ember
        glow: (card.isDeadly ? 0.55 : 0.25) + (card.pressed ? 0.2 : 0)
    }
    Picture {
        id: air
        anchors { fill: parent; margins: card.far ? 0 : Theme.gap; topMargin: card.far ? 0 : parent.height - 36 }
        texture: "frame_card"
        border: 8
        opacity: row.barred || Qt.colorEqual(color, "black") ? 0 : 0.6
    }
    Column {
        anchors { centerIn: parent; verticalCenterOffset: card.far ? 0 : Theme.gap }
        width: parent.width - 2 * (card.far ? 4 : Theme.margin)
        spacing: 4

        Picture {
            visible: card.shown.length === 0 && card.height > Theme.row
            width: parent.width
            height: card.far ? Theme.iconSmall : 64
            icon: row.barred ? "ui_lock" : card.isEmpty ? "ui_passage" : "ui_miasma"
            color: card.far ? Theme.dust : Theme.ash
        }
        Words { id: place }
        Words {
            objectName: "emptiness"
            visible: !card.far && (card.isEmpty || row.barred)
            text: L.s(row.barred ? "LB-Room-Barred" : "LB-Room-Empty")
        }
        Grid {
            visible: !card.isHere
            anchors.horizontalCenter: parent.horizontalCenter
            columns: card.far ? (card.height > Theme.row ? 2 : 4) : 1
            spacing: 2
            Mark { id: first }
            Mark { id: second }
            Mark { id: third }
            Mark { id: fourth }
        }
        Words {
            objectName: "warning"
            visible: !card.far && (card.hasBoss || card.hasWanderer) && card.shown.length < 4
            color: Theme.gold
            font.pixelSize: Theme.textSmall
            text: L.s(card.hasBoss ? "LB-Room-WayDown" : "LB-Room-Wanderer")
        }
    }
    // A colour that isn't seen stays secret: the tap goes to the card.
    Button {
        objectName: "color"
        visible: !card.isHere
        enabled: miasma.visible && !row.barred && !Qt.colorEqual(miasma.color, "black")
        anchors.right: parent.right
        width: card.far ? 28 : Theme.touchSmall
        height: width
        onClicked: row.OnClickRoomColor()
        Picture {
            id: miasma
            anchors.centerIn: parent
            width: card.far ? 12 : 18
            height: width
            texture: "frame_knob"
        }
    }
    Picture {
        id: mission
        width: 24
        height: width
        x: parent.width - width - 6
        y: parent.height - height - 6
        icon: "ui_mission"
        color: Theme.gold
    }
}
